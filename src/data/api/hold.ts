let until: Promise<void> | null = null;

/** Delays all requests until the promise resolves, so that startup first renders persisted data. */
export function holdRequests(promise: Promise<void> | null) {
  until = promise;
}

export const endOfHold = () => until;
