export type Random = ReturnType<typeof random>;

/** Random choices. The same seed always gives the same ones. */
export function random(seed: number) {
  let state = seed;
  /** From 0 to just below 1, by the generator «mulberry32». */
  const next = () => {
    state = (state + 0x6d2b79f5) | 0;
    let bits = Math.imul(state ^ (state >>> 15), state | 1);
    bits ^= bits + Math.imul(bits ^ (bits >>> 7), bits | 61);
    return ((bits ^ (bits >>> 14)) >>> 0) / 2 ** 32;
  };
  const pick = <Item>(list: readonly Item[]) => list[Math.floor(next() * list.length)] as Item;
  return { pick, isOneIn: (cases: number) => next() * cases < 1 };
}
