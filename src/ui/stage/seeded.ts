/** Looks like chance and is the same on every phone: from 0 up to 1. */
export function seeded(seed: number) {
  const value = Math.sin(seed * 127.1 + 311.7) * 43758.5453;
  return value - Math.floor(value);
}
