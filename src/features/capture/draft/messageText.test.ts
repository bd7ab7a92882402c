/*
 * Checks the text that messageText gives once a record's words have turned into a message. Each
 * case drives a real store from createSmartDraft: it writes a record, taps, writes the final words
 * and reads the state back with get. The lock is kept in the choices, not in the text, so it has
 * to outlast the second write.
 */
import type { FamilyMember } from '@/contracts/members';
import { DEFAULT_REWARD } from '@/data/records/taskReward';
import { isSecretMessage, messageText } from './messageText';
import { createSmartDraft } from './smartDraft';

const anna = { id: 'anna', role: 'ADULT', displayName: 'Анна', aliases: [] };

test.each<[string, ('lock' | 'liza')[], string]>([
  ['код от сейфа 9917. ', ['lock'], 'код от сейфа 9917, только для меня'],
  ['запомни: код от сейфа 9917', ['lock'], 'запомни: код от сейфа 9917, только для меня'],
  ['код от сейфа 9917, никому', ['lock'], 'код от сейфа 9917, никому'],
  ['код от сейфа какой?', ['lock'], 'код от сейфа какой?'],
  ['перенеси врача на среду', ['lock'], 'перенеси врача на среду'],
  ['спасибо!', ['lock'], 'спасибо!'],
  ['код от сейфа 9917', ['lock', 'liza'], 'код от сейфа 9917'],
  ['код от сейфа 9917', [], 'код от сейфа 9917'],
])('«%s», after taps on %j, is sent as «%s»', (words, taps, sent) => {
  const me = { ...anna, defaultRecordVisibility: 'PRIVATE' } as Partial<FamilyMember>;
  const smart = createSmartDraft({
    me: me as FamilyMember,
    members: new Map(),
    timeZone: 'Europe/Moscow',
    usualReward: DEFAULT_REWARD,
    secrets: () => [],
  });
  // Comes before the taps, because toggleMember does nothing while there is no draft.
  smart.write('код от сейфа');
  for (const tap of taps) {
    if (tap === 'lock') smart.setOnlyMine(true);
    else smart.toggleMember(tap);
  }
  smart.write(words);
  expect(messageText(smart.get())).toBe(sent);
});

test('a wish for privacy that is typed and deleted again leaves the lock on', () => {
  const smart = createSmartDraft({
    me: null,
    members: new Map(),
    timeZone: 'Europe/Moscow',
    usualReward: DEFAULT_REWARD,
    secrets: () => [],
  });
  smart.write('код от сейфа');
  smart.setOnlyMine(true);
  // The middle text asks for privacy itself. On such words write resets the lock if the record was
  // open to others; here it wasn't, so the lock still holds for the third text.
  for (const words of ['код от сейфа 9917', 'код от сейфа 9917, никому', 'код от сейфа 9917']) {
    smart.write(words);
    expect(isSecretMessage(smart.get())).toBe(true);
  }
});
