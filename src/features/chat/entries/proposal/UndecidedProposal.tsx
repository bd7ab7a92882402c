/*
 * Shows the complete card with what can still be done to it. An open card gets either the undo
 * row, if it was saved automatically and there is still time, or the decision buttons; a closed
 * one gets a note. The buttons share one action, so `pending` disables them together and an error
 * appears inside the card. Tapping a reminder stores the record's index, which opens the sheet.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useNow } from '@/time/useNow';
import { useFades } from '@/ui/motion/useFades';
import type { FormMembers } from '@/ui/recordForm/members';
import { useSheetBody } from '@/ui/sheet/useSheetBody';
import { AssistantText, EntryError, EntryNote, useUndoAvailable } from '../../turn';
import { AutoSavedActions } from './actions/AutoSavedActions';
import { ProposalActions } from './actions/ProposalActions';
import { ProposalCard } from './card/ProposalCard';
import { leadText } from './card/wording';
import { lastUndoMoment } from './cardState';
import { ReminderSheet } from './ReminderSheet';
import type { Proposal } from './useProposal';

type Props = { proposal: Proposal; createdAt: string; members: FormMembers; onFix: () => void };

/** The complete card: open, or closed by Тамиро without a decision. */
export function UndecidedProposal({ proposal, createdAt, members, onFix }: Props) {
  const { card, open, autoSaved, decidable, duplicate, whoQuestion } = proposal;
  const { run, pending, error } = proposal.action;
  // The `recordIndex` whose reminders are being changed, or null for no sheet. Zero is a valid
  // index, so compare with null and don't test for truth.
  const [reminderTarget, setReminderTarget] = useState<number | null>(null);
  // The sheet is drawn from `shown` and `visible`, not straight from the target, which is already
  // null when the sheet has to close.
  const sheet = useSheetBody(reminderTarget);
  const now = useNow();
  // The undo depends on the age of the entry and also on a moment taken from the card itself.
  const canUndo = useUndoAvailable(createdAt, [lastUndoMoment(card)]);

  // Passed on only while the card is decidable. Otherwise the card gets undefined instead of a
  // handler.
  const toggleVisibility = (recordIndex: number) => run({ action: 'visibility', recordIndex });

  return (
    <>
      {open && <AssistantText>{leadText(card.records.length, autoSaved)}</AssistantText>}
      <ProposalCard
        payload={card}
        // Only what can still be saved is seen from today: the history doesn't change.
        now={open && !autoSaved ? now : createdAt}
        members={members}
        actionDisabled={pending}
        onToggleVisibility={decidable ? toggleVisibility : undefined}
        onReminder={decidable ? setReminderTarget : undefined}
      >
        {!open && (
          <View style={styles.words}>
            <EntryNote text="Карточка закрыта" />
          </View>
        )}
        {open && autoSaved && canUndo && (
          <AutoSavedActions pending={pending} onCancel={() => run({ action: 'reject' })} />
        )}
        {open && !autoSaved && (
          <ProposalActions
            payload={card}
            duplicate={duplicate}
            whoQuestion={whoQuestion}
            replies={proposal.replies}
            members={members}
            pending={pending}
            run={run}
            onFill={onFix}
          />
        )}
        {error !== null && <FadingError error={error} />}
      </ProposalCard>
      {sheet.shown !== null && (
        <ReminderSheet
          key={sheet.key}
          visible={sheet.visible && decidable}
          card={card}
          target={sheet.shown}
          pending={pending}
          onSave={(recordIndex, reminderOffsetsMin) => {
            // Closes the sheet without waiting for the answer. If the request fails, the error
            // shows in the card behind it.
            setReminderTarget(null);
            run({ action: 'reminder', recordIndex, reminderOffsetsMin });
          }}
          onClose={() => setReminderTarget(null)}
        />
      )}
    </>
  );
}

/**
 * Mounted only while there is an error, so each new appearance starts with the fade.
 */
function FadingError({ error }: { error: string }) {
  return (
    <Animated.View {...useFades(200, 150)} style={styles.words}>
      <EntryError error={error} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({ words: { paddingHorizontal: 8, paddingBottom: 2 } });
