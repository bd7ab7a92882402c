/** Where somebody was writing. */
type Place = 'line' | 'chat' | 'note';

/** The member whose session has ended by itself, until somebody signs in. */
let absent: string | null = null;
// In memory only: what was not sent is never written to the phone's storage.
const words = new Map<Place, unknown>();

/** From now on, what they were writing waits for them. */
export function awaitReturnOf(memberId: string) {
  words.clear();
  absent = memberId;
}

/** Somebody has signed in. Nobody else ever reads what the absent one has written. */
export function welcome(memberId: string) {
  if (memberId !== absent) words.clear();
  absent = null;
}

/** For a place that closes. False while its member is there: they have left the words themselves. */
export function leaveWords(place: Place, written: unknown): boolean {
  if (absent !== null) words.set(place, written);
  return absent !== null;
}

export const peekWords = <Words>(place: Place) => (words.get(place) as Words | undefined) ?? null;

export function takeWords<Words>(place: Place): Words | null {
  const written = peekWords<Words>(place);
  words.delete(place);
  return written;
}
