let until: Promise<void> | null = null;

/** Every request waits for this. What a start finds saved is drawn before anything is asked for. */
export function holdRequests(promise: Promise<void> | null) {
  until = promise;
}

export const endOfHold = () => until;
