/*
 * Applies a change told in words to a record on a card, and marks what differs from the earlier
 * version. The message is split into remarks and a rest; the rest is read as a time or as people
 * joining, and only if it is neither does it become the new title.
 */
import type { CardChangedKey, CardPayload, CardRecord } from '@/contracts/chat/cards';
import { normalizePhrase, wordsOf } from '@/contracts/rules/phrase/words';
import { atWhen } from './drafts';
import { asTitle, type Heard, peopleIn, whenIn } from './heard';
import { asParticipants } from './readRecord';
import { splitRemarks } from './remarks';

/** The record, marked with what sets it apart from its earlier version. */
export function withChanges(before: CardRecord, after: CardRecord, card: CardPayload): CardRecord {
  // Lists are sorted, so their order is no change. Null reminders are read as the card's default,
  // so spelling out that same default isn't marked either.
  const aspects: [CardChangedKey, (record: CardRecord) => unknown][] = [
    ['title', ({ title }) => title],
    ['when', ({ startsAt, hasExplicitTime }) => [startsAt, hasExplicitTime]],
    ['place', ({ location }) => location],
    ['participants', ({ participantIds }) => participantIds.toSorted()],
    [
      'reminder',
      ({ reminderOffsetsMin }) => (reminderOffsetsMin ?? card.reminderOffsetsMin).toSorted(),
    ],
    ['details', ({ details }) => details],
  ];
  const changedKeys = aspects
    .filter(([, of]) => JSON.stringify(of(before)) !== JSON.stringify(of(after)))
    .map(([key]) => key);
  return { ...after, changedKeys };
}

/** Of several records, the one whose title is named, else the first. */
export function meantRecord({ records }: CardPayload, { norm }: Heard) {
  // The last letter is cut off to allow for endings: «встреча» is sought as «встреч», which
  // «встречу» contains. Words of up to three letters are too short to tell records apart.
  const isNamed = ({ title }: CardRecord) =>
    wordsOf(title).some((word) => word.length > 3 && norm.includes(word.slice(0, -1)));
  return records.find(isNamed) ?? records[0];
}

const WITH_PEOPLE = /^(?:и|с|со|еще|плюс)\s/;

/** A change told in words: remarks, people («с папой»), a day or time, else a new title. */
export function reworded(record: CardRecord, heard: Heard): CardRecord | null {
  const { remarks, rest } = splitRemarks(heard.text, { hasHead: false });
  const norm = normalizePhrase(rest);
  const when = whenIn(rest, heard);
  const joining = WITH_PEOPLE.test(norm) ? peopleIn({ ...heard, norm }) : [];
  const title = when || joining.length > 0 ? '' : asTitle(rest);
  // Null means that nothing in the message could be used as a change.
  if (!when && !title && joining.length + Object.keys(remarks).length === 0) return null;

  // Going through the family adds the newcomers to those already there, and nobody twice.
  const people = heard.family.filter(
    (member) => joining.includes(member) || record.participantIds.includes(member.id),
  );
  const mayReward = record.recordType === 'TASK' && heard.me.profile.role === 'ADULT';
  // The reward is cleared after the remarks are spread, so they can't give stars to an event.
  return {
    ...(when ? atWhen(record, when, heard.timeZone) : record),
    ...remarks,
    ...(!mayReward && { rewardStars: null }),
    ...(joining.length > 0 && asParticipants(people)),
    title: title || record.title,
  };
}
