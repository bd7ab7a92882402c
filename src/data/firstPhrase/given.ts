import { newExternalId } from '../api/random';
import { readOfflineJson, writeOfflineJson } from '../offline/files';
import { queueText } from '../offline/outbox';
import { createStore, useStore } from '../stores/createStore';
import { offerFirstPhrase, takeFirstPhrase } from '../stores/firstPhrase';

const FILE = 'first-phrase.json';

/** What a newcomer has given to Тамиро at the end of the story, once there is a family for it. */
export type GivenPhrase = {
  memberId: string;
  text: string;
  /** "asks": it waits in the chat for its member. */
  state: 'sent' | 'asks' | 'filed';
};

const given = createStore<GivenPhrase | null>(null);

export const givenPhrase = given.get;
export const useGivenPhrase = () => useStore(given);

/** On the disk, too: people leave the app to fetch the code from their mail, and it may be closed. */
function keep(phrase: GivenPhrase | null) {
  given.set(phrase);
  writeOfflineJson(FILE, phrase);
}

/** The outbox sends it, and only once, whatever becomes of the app or of the answer. */
export function giveFirstPhrase(memberId: string) {
  const text = takeFirstPhrase();
  if (text === null) return;
  if (queueText(memberId, { externalId: newExternalId(), text })) {
    keep({ memberId, text, state: 'sent' });
  } else {
    offerFirstPhrase(text);
  }
}

/** What an earlier run of the app has left of it. */
export function recallGivenPhrase(memberId: string) {
  const phrase = readPhrase();
  given.set(phrase?.memberId === memberId ? phrase : null);
}

function readPhrase(): GivenPhrase | null {
  try {
    return readOfflineJson(FILE) as GivenPhrase | null;
  } catch {
    return null;
  }
}

/** Null: there is nothing more to tell of it. */
export function moveGivenPhrase(state: GivenPhrase['state'] | null) {
  const phrase = given.get();
  if (phrase && phrase.state !== state) keep(state && { ...phrase, state });
}

/** The member has read where it went. A question stays until it is answered. */
export function forgetFiledPhrase() {
  if (given.get()?.state === 'filed') keep(null);
}
