const WARM_UP_MS = 300;
const BATCH_MS = 50;
const BATCHES = 20;

export const median = (values: number[]) =>
  values.toSorted((a, b) => a - b)[values.length >> 1] ?? 0;

/** Prints the median duration of one call after a warm-up. */
export function measure(name: string, call: (round: number) => void) {
  let round = 0;
  const run = (ms: number) => {
    const first = round;
    const start = performance.now();
    let passed = 0;
    while (passed < ms) {
      // Reads the clock only now and then, so that it doesn't add to the measured time.
      for (let i = 0; i < 64; i++) call(round++);
      passed = performance.now() - start;
    }
    return (passed * 1000) / (round - first);
  };
  run(WARM_UP_MS);
  const times = Array.from({ length: BATCHES }, () => run(BATCH_MS));
  console.log(`${name.padEnd(36)}${median(times).toFixed(2).padStart(9)} µs`);
}
