/** SVG path through the values, 2 off the upper and lower edge. The scale always includes 0 and 1. */
export function sparkPath(values: readonly number[], width: number, height: number): string {
  if (values.length < 2) return ''
  const bottom = Math.min(...values, 0)
  const span = Math.max(...values, 1) - bottom
  const points = values.map((value, index) => {
    const x = (index * width) / (values.length - 1)
    const y = height - ((value - bottom) / span) * (height - 4) - 2
    return `${x.toFixed(1)} ${y.toFixed(1)}`
  })
  return `M ${points.join(' L ')}`
}
