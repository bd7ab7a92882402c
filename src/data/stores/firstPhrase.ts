// What a newcomer writes at the end of the story waits here until there is a family to send it to.
let phrase: string | null = null;

export function offerFirstPhrase(text: string) {
  phrase = text;
}

export const peekFirstPhrase = () => phrase;

export function takeFirstPhrase() {
  const taken = phrase;
  phrase = null;
  return taken;
}

export function clearFirstPhrase() {
  phrase = null;
}
