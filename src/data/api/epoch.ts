let epoch = 0;

/** Counts the sign-ins: tells a request that began before the latest from one that began after. */
export const sessionEpoch = () => epoch;

export function beginEpoch() {
  epoch += 1;
}
