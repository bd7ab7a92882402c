const named = process.argv.slice(2);

/** `npm run bench -- lists typing` measures only those; without a name, everything. */
export const isWanted = (part: string) => named.length === 0 || named.includes(part);
