import { newExternalId } from '../api/random';
import { readOfflineJson, writeOfflineJson } from '../offline/files';
import { queueText } from '../offline/outbox';
import { createStore, useStore } from '../stores/createStore';
import { offerFirstPhrase, takeFirstPhrase } from '../stores/firstPhrase';

const FILE = 'first-phrase.json';

/** The phrase that a newcomer writes at the end of onboarding. Sent once the family exists. */
export type GivenPhrase = {
  memberId: string;
  text: string;
  /**
   * "asks": it needs the member's answer in the chat. "answered": nothing was saved, and the reply
   * hasn't been read yet.
   */
  state: 'sent' | 'asks' | 'answered' | 'filed';
  filedAt?: string;
};

const given = createStore<GivenPhrase | null>(null);

export const givenPhrase = given.get;
export const useGivenPhrase = () => useStore(given);

/** Persisted, too: people leave the app to get the code from their mail, and it may be closed. */
function keep(phrase: GivenPhrase | null) {
  given.set(phrase);
  writeOfflineJson(FILE, phrase);
}

/** Sent through the outbox, so exactly once, even if the app is closed or the response is lost. */
export function giveFirstPhrase(memberId: string) {
  const text = takeFirstPhrase();
  if (text === null) return;
  if (queueText(memberId, { externalId: newExternalId(), text })) {
    keep({ memberId, text, state: 'sent' });
  } else {
    offerFirstPhrase(text);
  }
}

/** Restores the phrase after a restart of the app. */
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

/** Null removes the phrase: there is nothing more to say about it. */
export function moveGivenPhrase(state: GivenPhrase['state'] | null) {
  const phrase = given.get();
  if (!phrase || phrase.state === state) return;
  const filedAt = state === 'filed' ? new Date().toISOString() : undefined;
  keep(state && { ...phrase, state, filedAt });
}

/** The member has read where it was saved. A question stays until it is answered. */
export function forgetFiledPhrase() {
  if (given.get()?.state === 'filed') keep(null);
}
