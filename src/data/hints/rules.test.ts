/*
 * Checks the rules behind the hints as plain functions, without storage or service: reading a
 * stored record, choosing a tip and finding news still to be reported. The current time is passed
 * in as a number.
 */
import { EMPTY_HINTS, markNewsSeen, newsToSync, parseHints, pickTip, snoozeTip } from './rules';

// Null and the cut-off text fail to parse, while the array and the number parse but have no fields
// to read.
test.each([null, '{"voiceUsed":tr', '[true]', '5'])(
  'the stored text %s is read as empty hints',
  (text) => {
    expect(parseHints(text)).toEqual(EMPTY_HINTS);
  },
);

test('damaged hints keep their valid fields', () => {
  // `weather` has a valid number, but is dropped because no tip has that name.
  const stored = {
    voiceUsed: 'yes',
    carouselLearned: true,
    prizeAskedAt: '5',
    snoozedUntil: { voice: 5, telegram: '6', weather: 7 },
    newsSeen: ['spring', 3],
    newsAnswers: { spring: false, summer: 'no' },
  };
  expect(parseHints(JSON.stringify(stored))).toEqual({
    voiceUsed: false,
    carouselLearned: true,
    prizeAskedAt: null,
    snoozedUntil: { voice: 5 },
    newsSeen: ['spring'],
    newsAnswers: { spring: false },
  });
});

const newcomer = { voiceUsed: false, telegramBound: false, adult: true, familySize: 1, now: 0 };
/**
 * Put off at 0, the voice tip returns at exactly 259,200,000: the comparison includes the limit.
 */
const later = snoozeTip(EMPTY_HINTS, 'voice', 0);

test.each([
  ['a newcomer', EMPTY_HINTS, newcomer, 'voice'],
  ['who said «не сейчас»', later, newcomer, 'telegram'],
  ['three days on', later, { ...newcomer, now: 259_200_000 }, 'voice'],
  ['who spoke on this phone', { ...EMPTY_HINTS, voiceUsed: true }, newcomer, 'telegram'],
  ['who spoke elsewhere', EMPTY_HINTS, { ...newcomer, voiceUsed: true }, 'telegram'],
  [
    'alone in the family',
    EMPTY_HINTS,
    { ...newcomer, voiceUsed: true, telegramBound: true },
    'family',
  ],
  [
    'who knows it all',
    EMPTY_HINTS,
    { ...newcomer, voiceUsed: true, telegramBound: true, familySize: 2 },
    null,
  ],
])('the tip for a member: %s', (_name, record, context, tip) => {
  expect(pickTip(record, context)).toBe(tip);
});

test('news that is read here but still unread on the service is reported', () => {
  const read = markNewsSeen({ ...EMPTY_HINTS, newsSeen: ['old'] }, 'spring', false);
  // The same object comes back, so the first answer stays and `updateHints` has nothing to write.
  expect(markNewsSeen(read, 'spring', true)).toBe(read);
  expect(newsToSync([{ id: 'spring' }, { id: 'new' }, { id: 'old' }], read)).toEqual([
    { id: 'spring', opened: false },
    { id: 'old', opened: null },
  ]);
});
