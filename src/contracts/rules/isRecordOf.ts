import type { CalendarEntry } from '../calendar';

type People = Pick<CalendarEntry, 'participantIds' | 'authorId'>;

/** A record without participants, such as «В четверг в 11 поликлиника», is its author's. */
export const isRecordOf = (memberId: string, { participantIds, authorId }: People): boolean =>
  participantIds.length > 0 ? participantIds.includes(memberId) : authorId === memberId;
