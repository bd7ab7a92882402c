import { createStore, useStore } from './createStore';

// What a newcomer writes at the end of onboarding waits here until there is a family.
const phrase = createStore<string | null>(null);

export const offerFirstPhrase = (text: string) => phrase.set(text);
export const peekFirstPhrase = phrase.get;
export const useFirstPhrase = () => useStore(phrase);
export const clearFirstPhrase = () => phrase.set(null);

export function takeFirstPhrase() {
  const taken = phrase.get();
  clearFirstPhrase();
  return taken;
}
