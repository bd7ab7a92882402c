/** A pseudo-random number from 0 up to 1, the same on every phone. */
export function seeded(seed: number) {
  const value = Math.sin(seed * 127.1 + 311.7) * 43758.5453;
  return value - Math.floor(value);
}
