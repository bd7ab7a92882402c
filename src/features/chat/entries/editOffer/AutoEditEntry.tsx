/*
 * Shows the summary of a change already made, with an undo pill while useUndoAvailable allows it.
 * If the undo is answered with 'expired', a note explains that it came too late.
 */
import { useState } from 'react';
import type { EditOfferPayload } from '@/contracts/chat/editOffers';
import { editUndoMoments } from '@/contracts/rules/editUndoMoments';
import { editedKind } from '@/contracts/rules/editWording';
import { lateUndoNote } from '@/time/editOfferView';
import {
  AssistantText,
  ChatPill,
  ChatPills,
  EntryError,
  EntryNote,
  type EntryOf,
  useEntryAction,
  useUndoAvailable,
} from '../../turn';

type Props = { entry: EntryOf<'edit_offer'>; summary: string };

/** A change that Тамиро made without asking. It can be undone for a while. */
export function AutoEditEntry({ entry, summary }: Props) {
  // Set only by the answer to an undo, not by the local clock, so the note can stay after the pill
  // has gone.
  const [isTooLate, setTooLate] = useState(false);
  const canUndo = useUndoAvailable(entry.createdAt, editUndoMoments(entry.payload));
  const { run, pending, error } = useEntryAction(entry, ({ result }) => {
    if (result === 'expired') setTooLate(true);
  });

  return (
    <>
      <AssistantText>{summary}</AssistantText>
      {canUndo && (
        <ChatPills>
          <ChatPill
            label="Отменить"
            disabled={pending}
            onPress={() => run({ action: 'edit_undo' })}
          />
        </ChatPills>
      )}
      {isTooLate && <EntryNote text={tooLateNote(entry.payload)} />}
      <EntryError error={error} />
    </>
  );
}

function tooLateNote(offer: EditOfferPayload): string {
  // The hint about the menu is added for an EVENT or TASK that wasn't cancelled. A CANCEL of a
  // TASK gets the bare lateUndoNote.
  const hasMenu = ['EVENT', 'TASK'].includes(editedKind(offer.candidates));
  const isAlive = hasMenu && offer.operation !== 'CANCEL';
  const wayOut = isAlive ? ' Запись жива — поправь или отмени в её меню (⋯).' : '';
  return lateUndoNote(offer) + wayOut;
}
