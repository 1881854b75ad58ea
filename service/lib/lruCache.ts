/** An LRU cache of promises. Concurrent callers share one computation, and failed ones aren't kept. */
export class AsyncLruCache<Value> {
  private readonly values = new Map<string, Promise<Value>>()

  constructor(private readonly most: number) {}

  get(key: string, make: () => Promise<Value>): Promise<Value> {
    const value = this.values.get(key) ?? make()
    this.values.delete(key)
    this.values.set(key, value)
    value.catch(() => this.values.delete(key))
    const [oldest] = this.values.keys()
    if (oldest !== undefined && this.values.size > this.most) this.values.delete(oldest)
    return value
  }
}
