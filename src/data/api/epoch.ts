let epoch = 0;

/** Incremented on every sign-in and sign-out, to recognise requests of an earlier session. */
export const sessionEpoch = () => epoch;

export function beginEpoch() {
  epoch += 1;
}
