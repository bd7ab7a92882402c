/*
 * Keeps the answer to an undo press in local state and combines it with the entry's stored status
 * and the time limit. The view only reads the flags and calls `press`; an answer of either kind
 * withdraws the offer.
 */
import { useState } from 'react';
import type { DeliveryActionResult } from '@/contracts/chat/actionReply';
import { type EntryOf, isOpen, useEntryAction, useUndoAvailable } from '../turn';

export type Undo = ReturnType<typeof useUndo>;

/** Undoes a remembered fact or a changed setting. `changed` is the note if it was edited since. */
export function useUndo(entry: EntryOf<'notice'>, changed: string) {
  const [answer, setAnswer] = useState<DeliveryActionResult | null>(null);
  const isInTime = useUndoAvailable(entry.createdAt);
  const { run, pending, error } = useEntryAction(entry, ({ result }) => setAnswer(result));
  // Every answer but 'expired' ends up as `changed`, so this text means something only after null
  // and 'undone' are ruled out below.
  const refusal = answer === 'expired' ? 'Уже не отменить: прошли сутки.' : changed;

  return {
    isUndone: answer === 'undone' || entry.status === 'DONE',
    isUndoneHere: answer === 'undone',
    isOffered: isOpen(entry) && answer === null && isInTime,
    refusal: answer === null || answer === 'undone' ? null : refusal,
    press: () => run({ action: 'undo' }),
    pending,
    error,
  };
}
