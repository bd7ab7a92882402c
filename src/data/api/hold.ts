let until: Promise<void> | null = null;

/** Every request waits for this: a start first renders the data that it has saved. */
export function holdRequests(promise: Promise<void> | null) {
  until = promise;
}

export const endOfHold = () => until;
