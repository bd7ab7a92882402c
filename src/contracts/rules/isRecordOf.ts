import type { CalendarEntry } from '../calendar';

type People = Pick<CalendarEntry, 'participantIds' | 'authorId'>;

/** «В четверг в 11 поликлиника» names nobody: it is its writer's. */
export const isRecordOf = (memberId: string, { participantIds, authorId }: People): boolean =>
  participantIds.length > 0 ? participantIds.includes(memberId) : authorId === memberId;
