/** A random generator with a seed, so that all sample data is the same each time. */
export class SeededRandom {
  private state: number

  constructor(name: string) {
    this.state = [...name].reduce((hash, letter) => Math.imul(hash ^ letter.charCodeAt(0), 16_777_619), 2_166_136_261)
  }

  /** From 0 up to, but not including, 1. */
  next(): number {
    this.state = (this.state + 0x6d2b79f5) | 0
    let mixed = Math.imul(this.state ^ (this.state >>> 15), 1 | this.state)
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32
  }

  between(min: number, max: number): number {
    return min + this.next() * (max - min)
  }

  /** Both ends included. */
  whole(min: number, max: number): number {
    return Math.floor(this.between(min, max + 1))
  }

  chance(share: number): boolean {
    return this.next() < share
  }

  pick<T>(choices: readonly T[]): T {
    return choices[this.whole(0, choices.length - 1)]!
  }

  shuffle<T>(items: readonly T[]): T[] {
    const shuffled = [...items]
    for (let last = shuffled.length - 1; last > 0; last--) {
      const other = this.whole(0, last)
      ;[shuffled[last], shuffled[other]] = [shuffled[other]!, shuffled[last]!]
    }
    return shuffled
  }

  /** Returns each value as often as `counts` says, in random order. */
  deck<T extends string>(counts: Record<T, number>): T[] {
    const cards = Object.entries<number>(counts).flatMap(([value, count]) => Array<T>(count).fill(value as T))
    return this.shuffle(cards)
  }

  /** Returns `places` flags in random order, of which `marked` are true. */
  marks(marked: number, places: number): boolean[] {
    return this.shuffle(Array.from({ length: places }, (_, index) => index < marked))
  }
}
