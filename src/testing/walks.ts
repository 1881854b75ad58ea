/** How often a test goes its random ways: `WALKS=100 npm run test:unit` goes a hundred times as many. */
export const runs = (count: number) => Math.ceil(count * Number(process.env.WALKS ?? 1))
