import { useMemo, useState } from 'react';
import type { ReminderValue } from '@/contracts/reminders';
import { knownTimezone } from '@/contracts/rules/timezone';
import { useRewards } from '@/data/records/rewards';
import { defaultReward } from '@/data/records/taskReward';
import { useSession } from '@/data/session/SessionProvider';
import { useMembers } from '@/data/session/useMembers';
import type { ComposerPreset, DraftEdits, RecordKind } from '@/time/recordForm/draft';
import { dayKeyOfInstant, wallFromDayKey } from '@/time/wallDate';
import { memberToggled, privacySwitched } from '../phrase/edits';
import { presetDraft } from '../phrase/kinds';
import { readPhrase } from '../phrase/readPhrase';
import { type Choices, choicesOfPreset, liveDraft } from './liveDraft';

export type SmartDraft = ReturnType<typeof useSmartDraft>;

/** «через час» counts from the last keystroke. */
const typedNow = (text: string) => ({ text, now: new Date() });

/** The draft that a line's text makes, and the ways to correct it by hand. */
export function useSmartDraft(
  text: string,
  preset?: ComposerPreset | null,
  recalled?: Choices | null,
) {
  const { member: me } = useSession();
  const members = useMembers();
  const { data: rewards } = useRewards(me?.role === 'ADULT');
  const [choices, setChoices] = useState<Choices>(() => ({
    kind: recalled?.kind ?? preset?.kind ?? null,
    edits: recalled?.edits ?? choicesOfPreset(preset).edits,
    reminderPick: recalled?.reminderPick ?? null,
  }));
  const reset = () => setChoices(choicesOfPreset(preset));

  // An emptied line starts from its preset again. Any other keystroke is drawn only once.
  const emptyFor = text.trim() ? null : JSON.stringify(preset ?? null);
  const [wasEmptyFor, setWasEmptyFor] = useState(emptyFor);
  if (emptyFor !== wasEmptyFor) {
    setWasEmptyFor(emptyFor);
    if (emptyFor !== null) reset();
  }

  // Remembered by hand, where the compiler would work them out anew at every drawing: a phrase is
  // read once, and `today` stays the same object for the fields that a keystroke doesn't concern.
  const timeZone = knownTimezone(me?.timezone);
  const typed = useMemo(() => typedNow(text), [text]);
  const todayKey = useMemo(() => dayKeyOfInstant(typed.now, { timeZone }), [typed, timeZone]);
  const today = useMemo(() => wallFromDayKey(todayKey), [todayKey]);
  const started = rewards?.started;
  const draft = useMemo(() => {
    const read =
      readPhrase(typed.text, { now: typed.now, timeZone, members: [...members.values()] }) ??
      (preset ? presetDraft(preset, today) : null);
    return (
      read && liveDraft(read, choices, { me, members, today, usualReward: defaultReward(started) })
    );
  }, [typed, timeZone, members, preset, today, choices, me, started]);

  const selfId = me?.id;
  const changeEdits = (change: (edits: DraftEdits) => DraftEdits) =>
    setChoices((current) => ({ ...current, edits: change(current.edits) }));
  const toggleMember = (memberId: string) => {
    if (draft) changeEdits((edits) => memberToggled(edits, draft, memberId, selfId));
  };
  const setOnlyMine = (onlyMine: boolean) => {
    const participantIds = draft?.participantIds ?? [];
    changeEdits((edits) => privacySwitched(edits, { onlyMine, selfId, participantIds }));
  };

  return {
    ...choices,
    draft,
    today,
    timeZone,
    members,
    selfId,
    defaultReminders: me?.defaultReminderOffsetsMin ?? [],
    reset,
    setKind: (kind: RecordKind | null) => setChoices((current) => ({ ...current, kind })),
    edit: (part: Partial<DraftEdits>) => changeEdits((edits) => ({ ...edits, ...part })),
    setReminders: (reminderPick: ReminderValue[] | null) =>
      setChoices((current) => ({ ...current, reminderPick })),
    toggleMember,
    setOnlyMine,
  };
}
