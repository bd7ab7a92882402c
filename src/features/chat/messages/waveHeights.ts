const BARS = 18;
const PRIME = 9973;

/** Not the real sound: a waveform derived from the id, 5 to 21 high and highest in the middle. */
export function waveHeights(id: string): number[] {
  let seed = 0;
  for (const character of id) seed = (seed * 31 + character.charCodeAt(0)) % PRIME;

  return Array.from({ length: BARS }, (_, bar) => {
    seed = (seed * 7919 + bar * 104_729) % PRIME;
    const swell = Math.sin(((bar + 1) / (BARS + 1)) * Math.PI);
    return 5 + Math.round((seed / PRIME) * 12 * swell + 4 * swell);
  });
}
