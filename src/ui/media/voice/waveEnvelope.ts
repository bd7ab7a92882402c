/** How high each bar of a wave may rise: 1 in the middle, 0.22 at both ends. */
export function waveEnvelope(count: number): number[] {
  const middle = (count - 1) / 2;
  return Array.from(
    { length: count },
    (_, index) => 0.22 + 0.78 * Math.cos(((index - middle) / middle) * (Math.PI / 2)) ** 2,
  );
}
