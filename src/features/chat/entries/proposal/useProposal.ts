import { useEffect, useEffectEvent, useState } from 'react';
import { isAutoSaved } from '@/contracts/rules/isAutoSaved';
import { useLastReply } from '@/data/chat/answered';
import { useDraft } from '@/data/stores/drafts';
import { type EntryOf, isOpen, useEntryAction } from '../../turn';
import { cardStateAfterAction, standing, UNTOUCHED } from './cardState';
import type { FillForm } from './fill/fillDraft';

export type Proposal = ReturnType<typeof useProposal>;

/** A card as the history and the replies to its actions have left it. */
export function useProposal(entry: EntryOf<'card'>) {
  const reply = useLastReply(entry.id);
  const [heard, setHeard] = useState({ reply, count: 0 });
  // A question that was asked on an earlier visit still stands; its card may be out of date.
  const [state, setState] = useState(
    reply ? { ...cardStateAfterAction(UNTOUCHED, reply), replacement: null } : UNTOUCHED,
  );
  if (reply && heard.reply !== reply) {
    setHeard({ reply, count: heard.count + 1 });
    setState(cardStateAfterAction(state, reply));
  }

  /** Null unless a record is being corrected by hand. */
  const [form, setForm] = useDraft<FillForm | null>(`correction ${entry.id}`, null);

  const action = useEntryAction(entry, (_reply, request) => {
    if (request.action === 'fill') setForm(null);
  });

  // A reply's card only stands in until the history has news of it. Held longer, it would hide
  // a change from another phone, and «Добавить» would file what the member has never seen.
  const [payload, setPayload] = useState(entry.payload);
  if (payload !== entry.payload) {
    setPayload(entry.payload);
    if (state.replacement && JSON.stringify(payload) !== JSON.stringify(entry.payload)) {
      setState({ ...state, replacement: null });
    }
  }

  // Saved, with only the answer lost: left open, the form would show neither success nor failure.
  const { hasWorked } = action;
  const closeForm = useEffectEvent(() => setForm(null));
  useEffect(() => {
    if (hasWorked) closeForm();
  }, [hasWorked]);

  const { resolution } = entry;
  const open = isOpen(entry);
  const card = (open && state.replacement) || entry.payload;
  const autoSaved = isAutoSaved(card);
  const duplicate = standing(state.duplicate, card);
  const whoQuestion = standing(state.whoQuestion, card);

  return {
    card,
    open,
    autoSaved,
    duplicate,
    whoQuestion,
    decidable: open && !autoSaved && !duplicate && !whoQuestion,
    // A decision that is sent again, its answer lost, is "expired" too, and is no failed undo.
    isTooLate:
      resolution?.expired ||
      (reply?.result === 'expired' && autoSaved && resolution?.accepted !== 0),
    replies: heard.count,
    action,
    form: hasWorked ? null : form,
    setForm,
  };
}
