import type { EventPatch } from '@/contracts/calendar';
import type { ReminderValue } from '@/contracts/reminders';
import { rewardPatch } from '@/data/records/taskReward';
import { type EventFormResult, eventPatchFromForm } from '@/time/eventForm';
import { remindersToStore } from '@/time/recordForm/remindersHere';
import { ownZone } from '@/time/recordTiming';
import { draftOf, type Editing, mayReward, remindersOf, storedDraft } from './editDraft';
import { repeatChange } from './repeatChange';
import { scopeAsked, scopedPatch, scopeQuestion, seriesMovableOf } from './seriesScope';

/** The patch to send for each answer. `series` is null for a new day or duration. */
export type ScopeQuestion = { text: string; one: EventPatch; series: EventPatch | null };

export type SaveStep =
  | { kind: 'refuse'; error: string }
  | { kind: 'ask'; question: ScopeQuestion }
  /** An empty patch means that there is nothing to save. */
  | { kind: 'send'; patch: EventPatch };

/** What «Сохранить» has to do with the form's current values. */
export function saveStep(editing: Editing): SaveStep {
  const { entry, edits } = editing;
  const { patch, error } = formPatch(editing);
  if (!patch) return { kind: 'refuse', error };

  const isLesson = entry.seriesId !== undefined && entry.recordType !== 'TASK';
  const repeat = repeatChange(editing);
  const withRepeat = repeat !== undefined && { repeat };
  // A time that was picked and removed again doesn't count: lessons would start at midnight.
  const pickedStart = edits.time ? entry.startsAt : null;
  const timeAsked = 'startsAt' in patch || pickedStart !== null;
  const draft = draftOf(editing);
  const movable = seriesMovableOf(draft, storedDraft(editing), entry);

  // With new weekdays, a new date is part of the repeat and needs no question. If the repeat is
  // removed, there are no other lessons to ask about.
  const isTimeShared = timeAsked && (movable || !repeat);
  const isAsked = repeat !== null && scopeAsked(patch, isTimeShared);
  if (!isLesson || !isAsked) {
    const own = isLesson ? scopedPatch(patch, 'one', null) : patch;
    return { kind: 'send', patch: { ...own, ...withRepeat } };
  }

  // Reminders that were adjusted to this lesson's start would be too late for the others.
  const { reminderOffsetsMin: _fitted, ...shared } = patch;
  const picked = edits.reminderOffsetsMin;
  const following = picked ? { ...shared, reminderOffsetsMin: asStored(editing, picked) } : shared;
  const question = {
    text: scopeQuestion(draft.time, timeAsked && !repeat, movable),
    // A change of one lesson leaves the repeat as it is.
    one: scopedPatch(patch, 'one', pickedStart),
    series:
      repeat || !timeAsked || movable
        ? { ...scopedPatch(following, 'series', pickedStart), ...withRepeat }
        : null,
  };
  return { kind: 'ask', question };
}

/** The form's reminders go by the clocks of the card, the stored ones by the record's own. */
function asStored(editing: Editing, reminders: readonly ReminderValue[]) {
  const { startsAt } = remindersOf(editing);
  const record = { startsAt, allDay: false, timezone: editing.entry.timezone };
  return remindersToStore(reminders, record, editing.timeZone);
}

function formPatch(editing: Editing): EventFormResult {
  const { entry, me } = editing;
  const stored = storedDraft(editing);
  const draft = draftOf(editing);
  // All-day records use their own time zone.
  const timeZone = draft.time ? editing.timeZone : ownZone(entry, editing.timeZone);
  const reminderOffsetsMin = asStored(editing, remindersOf(editing).saved);
  const result = eventPatchFromForm(
    { ...entry, allDay: stored.time === null },
    { ...draft, reminderOffsetsMin, timeZone },
  );
  if (!result.patch) return result;

  const patch = { ...result.patch };
  if (draft.onlyMine !== stored.onlyMine) patch.visibility = draft.onlyMine ? 'PRIVATE' : 'FAMILY';
  if (entry.recordType === 'TASK') {
    const rights = { adult: me?.role === 'ADULT', available: mayReward(editing) };
    Object.assign(patch, rewardPatch(entry, draft.reward, rights));
  }
  return { patch, error: null };
}
