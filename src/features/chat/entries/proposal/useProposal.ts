import { useEffect, useEffectEvent, useState } from 'react';
import { isAutoSaved } from '@/contracts/rules/isAutoSaved';
import { useLastReply } from '@/data/chat/answered';
import { useDraft } from '@/data/stores/drafts';
import { type EntryOf, isOpen, useEntryAction } from '../../turn';
import { cardStateAfterAction, standing, UNTOUCHED } from './cardState';
import type { FillForm } from './fill/fillDraft';

export type Proposal = ReturnType<typeof useProposal>;

/** A card as the history shows it, updated with the replies to its actions. */
export function useProposal(entry: EntryOf<'card'>) {
  const reply = useLastReply(entry.id);
  const [heard, setHeard] = useState({ reply, count: 0 });
  // A question from an earlier visit is still valid, but its card may be outdated.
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

  // A reply's card is only used until the history has a new version. Any longer, it would hide a
  // change from another phone, and «Добавить» would save something that the member has never seen.
  const [payload, setPayload] = useState(entry.payload);
  if (payload !== entry.payload) {
    setPayload(entry.payload);
    if (state.replacement && JSON.stringify(payload) !== JSON.stringify(entry.payload)) {
      setState({ ...state, replacement: null });
    }
  }

  // It was saved and only the answer lost: an open form would show neither success nor failure.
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
    // A retried decision whose answer was lost also returns "expired", but isn't a failed undo.
    isTooLate:
      resolution?.expired ||
      (reply?.result === 'expired' && autoSaved && resolution?.accepted !== 0),
    replies: heard.count,
    action,
    form: hasWorked ? null : form,
    setForm,
  };
}
