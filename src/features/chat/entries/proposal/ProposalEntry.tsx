/*
 * Chooses between three views of a card: the form while a record is being corrected, the result
 * line once there is a resolution, and the full card otherwise. `useProposal` holds the state and
 * the action that these views share. Tapping to correct sets a form draft, which switches the
 * view, and closing the form sets it back to null.
 */
import { use, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { CardResolution } from '@/contracts/chat/entries';
import { useZoneHere } from '@/data/stores/useZoneHere';
import type { FormMembers } from '@/ui/recordForm/members';
import { AnswerContext, AssistantTurn, EntryNote, type EntryProps } from '../../turn';
import { FeedbackReasons } from '../feedback/FeedbackReasons';
import { ResolvedProposal } from './card/ResolvedProposal';
import { FormInSight } from './fill/FormInSight';
import { fillableRecords, fillFormOf } from './fill/fillDraft';
import { RecordFillForm } from './fill/RecordFillForm';
import { UndecidedProposal } from './UndecidedProposal';
import { useProposal } from './useProposal';

const TOO_LATE =
  'Уже не отменить: прошли сутки, время записи наступило или её меняли после карточки. Запись жива — поправь или отмени в её меню (⋯).';

type Props = EntryProps<'card'> & { members: FormMembers };

/** Records that Тамиро has found in a message: an open card, and later a line with the result. */
export function ProposalEntry({ entry, start, members }: Props) {
  const proposal = useProposal(entry);
  const { card, open, decidable, autoSaved, action, form, setForm } = proposal;

  const records = fillableRecords(card);
  // The form opens on this record. It is undefined when no record can be filled in.
  const [first] = records;
  // Found by `recordIndex`, not by position, because the fillable records may be only some of the
  // card's.
  const corrected = records.find(({ recordIndex }) => recordIndex === form?.recordIndex);
  // A draft alone isn't enough: if the card can no longer be decided, or the record is gone from
  // it, the card or its result is shown instead.
  const isFilling = decidable && form !== null && corrected !== undefined;
  // A closed card can lack a resolution, and it then falls through to the undecided view.
  const resolution = open ? undefined : entry.resolution;

  // The list scrolls to a form only after a tap, not to a half-filled one from earlier.
  const [isAskedFor, setAskedFor] = useState(false);
  const { way } = use(AnswerContext);
  const here = useZoneHere();
  const closeForm = () => {
    way.press();
    setForm(null);
  };
  // Without a fillable record there is no form to open, so the correction is asked for in words
  // through the `edit` action.
  const fix = () => {
    way.press();
    action.clearError();
    setAskedFor(true);
    if (first) setForm(fillFormOf(first, card, here));
    else action.run({ action: 'edit' });
  };

  return (
    <AssistantTurn start={start}>
      <View style={styles.body}>
        {isFilling ? (
          <FormInSight entryId={entry.id} isAskedFor={isAskedFor}>
            <RecordFillForm
              payload={{ ...card, records }}
              record={corrected}
              draft={form.draft}
              setForm={setForm}
              members={members}
              pending={action.pending}
              error={action.error}
              onSave={(recordIndex, record) => action.run({ action: 'fill', recordIndex, record })}
              onSayInWords={() => {
                // The form is closed first, since a remaining draft would keep it on screen over
                // the card.
                closeForm();
                action.run({ action: 'edit' });
              }}
              onCancel={() => {
                // The form and the card show the same error, so one left from saving would
                // reappear on the card.
                action.clearError();
                closeForm();
              }}
            />
          </FormInSight>
        ) : resolution ? (
          <>
            <ResolvedProposal
              id={entry.id}
              payload={entry.payload}
              createdAt={entry.createdAt}
              resolution={resolution}
            />
            {proposal.isTooLate && <EntryNote text={TOO_LATE} />}
            {autoSaved && isTakenBack(resolution) && <FeedbackReasons entry={entry} />}
          </>
        ) : (
          <UndecidedProposal
            proposal={proposal}
            createdAt={entry.createdAt}
            members={members}
            onFix={fix}
          />
        )}
      </View>
    </AssistantTurn>
  );
}

/**
 * Something was rejected and nothing kept: 0 accepted and 2 rejected counts, while 1 and 1, or 0
 * and 0, doesn't.
 */
const isTakenBack = ({ accepted, rejected }: CardResolution) => accepted === 0 && rejected > 0;

const styles = StyleSheet.create({ body: { gap: 10 } });
