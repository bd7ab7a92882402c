import type { RecordDraft } from '@/time/recordForm/draft';
import { addMonthsWall, DEFAULT_REPEAT_MONTHS, repeatUntil } from '@/time/recordForm/repeats';
import type { WallDate } from '@/time/wallDate';

/** The last day of a repeating event: the chosen one, unless it is before the first day. */
export const seriesEnd = (draft: RecordDraft, first: WallDate): WallDate =>
  repeatUntil(draft.repeatUntil, first) ??
  addMonthsWall(first, draft.repeatMonths ?? DEFAULT_REPEAT_MONTHS);
