/*
 * Works out the repeat part of a patch from the form's draft and the stored rule. repeatChange
 * hands tasks to taskRepeatChange; for other records it compares through isSameRule, as
 * keepsRepeat does, so a choice equal to the stored one leaves the repeat out.
 */
import type { EventPatch } from '@/contracts/calendar';
import { normalizeWeekdays } from '@/contracts/rules/repeats';
import { taskRepeatChange } from '@/data/records/taskReward';
import { isSameList } from '@/time/isSameList';
import { addMonthsWall, repeatUntil, seriesPayload } from '@/time/recordForm/repeats';
import { dayKey } from '@/time/wallDate';
import { draftOf, type Editing, mayRepeat } from './editDraft';

type Rule = { weekdays: readonly number[] | null; endsOn: string | null };

/**
 * A missing rule counts as no weekdays and no end, so it equals an empty choice without an end.
 */
const isSameRule = (a: Rule, b: Rule | null) =>
  a.endsOn === (b?.endsOn ?? null) &&
  isSameList(normalizeWeekdays(a.weekdays ?? []), normalizeWeekdays(b?.weekdays ?? []));

/** Whether weekdays and end are unchanged. A lesson moved past the last day doesn't extend them. */
export function keepsRepeat(editing: Editing): boolean {
  const { weekdays, until } = draftOf(editing);
  return isSameRule({ weekdays, endsOn: until && dayKey(until) }, editing.entry.repeat);
}

/** The repeat to send. Null stops it, undefined leaves it unchanged. */
export function repeatChange(editing: Editing): EventPatch['repeat'] {
  if (!mayRepeat(editing)) return undefined;
  const { recordType, repeat } = editing.entry;
  const { date, weekdays, until, months } = draftOf(editing);
  if (recordType === 'TASK') return taskRepeatChange(repeat, weekdays);
  if (!date || keepsRepeat(editing)) return undefined;

  const chosen = seriesPayload(
    weekdays,
    date,
    (first) => repeatUntil(until, first) ?? addMonthsWall(first, months),
  );
  // Without a payload, null goes out only if there is a stored repeat to stop.
  if (!chosen) return repeat ? null : undefined;
  return isSameRule(chosen, repeat) ? undefined : chosen;
}
