/*
 * Makes private what was offered or written shortly before, when a message asks for nothing but
 * that. The last few answers are tried from the newest back, and the first one with something to
 * hide gives the reply. An open card or question is changed before it is saved, stored records are
 * rewritten in place, and for an edit the member gets a warning about what the others may learn. A
 * message that says more than that gets null, and nothing is touched.
 */
import type { CardPayload } from '@/contracts/chat/cards';
import { isOpen } from '@/contracts/rules/isOpen';
import { putEntry } from '../../messages/chatBook';
import { editRecord } from '../../records/editRecord';
import type { Service } from '../../store/service';
import { act } from '../buttons/act';
import { closeCard } from '../cards/cardRow';
import { openQuestion } from '../cards/clarifying';
import { cardReply } from '../drafts/drafts';
import { askAbout } from '../edits/offers';
import { secretWarning } from '../edits/secretWarning';
import type { Heard } from '../words/heard';
import { onlyHides } from '../words/remarks';
import { type Reply, sayText } from '../words/reply';
import { type SaidRow, saidBefore } from '../words/saidBefore';

/**
 * Ids of what was saved at once and of what a card added. They may belong to events or to notes,
 * so hideWritten looks them up in both.
 */
const addedBy = ({ memo }: SaidRow): string[] => [...(memo.saved ?? []), ...(memo.added ?? [])];

const visibility = 'PRIVATE' as const;
/** «Добавил» and thanks may come between the record and the request to hide it. */
const RECENT = 3;

/**
 * Returns a copy, so the payload of the card that is being replaced stays as it was.
 */
const hidden = (card: CardPayload): CardPayload => ({
  ...card,
  records: card.records.map((record) => ({ ...record, visibility })),
});

/** «К гинекологу 7 апреля», and then «это только мне, остальным не показывай» */
export function hideLast(service: Service, heard: Heard): Reply | null {
  // Has to come first, since below this line a message always gets an answer, if only the question
  // what to hide.
  if (!onlyHides(heard.text, heard)) return null;
  const said = saidBefore(service, heard).slice(-RECENT);
  // Ids are gathered from all recent answers, because a correction and the record it corrects are
  // in different ones.
  const added = said.flatMap(addedBy);
  // «Напомни в пятницу про подарок», «нет, в 10»: what was corrected is still new.
  const isCorrection = ({ entry }: SaidRow) =>
    entry.type === 'edit_offer' &&
    entry.payload.candidates.every(({ eventId }) => added.includes(eventId));
  // Corrections are skipped, or warnAboutEdit would answer for «нет, в 10» and the reminder itself
  // would stay visible. The filter makes a new array, so reversing it leaves the order of said
  // alone.
  for (const row of said.filter((one) => !isCorrection(one)).reverse()) {
    // warnAboutEdit replies to any edit offer, so it is asked last.
    const reply =
      hideOffered(service, heard, row) ??
      hideWritten(service, heard, row) ??
      warnAboutEdit(service, heard, row);
    if (reply) return reply;
  }
  return sayText(heard.messageId, 'Что скрыть? Назови запись и добавь «только для меня».');
}

/**
 * Replaces an open card with a private one. If a question is open, the record that it is about
 * becomes private.
 */
function hideOffered(service: Service, heard: Heard, { id, entry, memo }: SaidRow): Reply | null {
  // A card with memo.saved has its records in the store already, so it is left to hideWritten.
  if (entry.type === 'card' && isOpen(entry) && !memo.saved) {
    // The old card is closed as superseded before the private one is made, so that the visible
    // version can't be confirmed as well.
    closeCard(service, id, { accepted: 0, rejected: 0, superseded: true });
    return cardReply(service, heard.me, hidden(entry.payload));
  }
  // The question counts only if it is this very answer; otherwise an older question would be
  // changed while a newer answer is being looked at.
  const question = openQuestion(service, heard.me);
  if (question?.id !== id) return null;
  const card = hidden(question.memo.card as CardPayload);
  // Only the draft kept in the memo changes. The question stays open, and its answer continues
  // with the private card.
  putEntry(service, { ...question, memo: { ...question.memo, card } });
  return sayText(heard.messageId, 'Хорошо, это увидишь только ты. Осталось ответить на вопрос.');
}

/** «Отмени поездку», and then «детям не говори». If it isn't confirmed yet, it is offered anew. */
function warnAboutEdit(service: Service, heard: Heard, row: SaidRow): Reply | null {
  const { id, entry } = row;
  if (entry.type !== 'edit_offer') return null;
  const { messageId } = heard;
  // The edit wasn't secret when it was offered, so the flag is set here to get the warning that a
  // secret edit would have had.
  const first =
    secretWarning(service, { ...heard, isSecret: true }, entry.payload) ?? 'Это видишь только ты.';
  const isDone = !isOpen(entry) || entry.payload.resolution;
  if (isDone) return { ...sayText(messageId, first), memo: { edited: id } };
  // Dismissed before it is offered anew, so that one offer is left to confirm. The new one belongs
  // to the present message.
  act(service, heard.me, row, { action: 'edit_dismiss' });
  return { first, ...askAbout({ ...entry.payload, messageId }) };
}

function hideWritten(service: Service, heard: Heard, row: SaidRow): Reply | null {
  const { store } = service;
  const added = addedBy(row);
  const { memo } = row;
  // Purchases of other members are left out, and ids that are no longer in the store drop out here
  // and below.
  const purchases = (memo.purchases ?? [])
    .flatMap((id) => store.purchases.get(id) ?? [])
    .filter(({ authorMemberId }) => authorMemberId === heard.me.id);
  const notes = [...(memo.notes ?? []), ...added].flatMap((id) => store.notes.get(id) ?? []);
  const facts = (memo.memory ?? []).flatMap(({ after }) => store.memory.get(after.id) ?? []);
  const records = added.flatMap((id) => store.events.get(id) ?? []);
  // With nothing found the result is null, and hideLast goes on to the next older answer.
  if (purchases.length + notes.length + facts.length + records.length === 0) return null;

  for (const one of purchases) store.purchases.put({ ...one, visibility });
  for (const one of notes) store.notes.put({ ...one, visibility });
  for (const one of facts) store.memory.put({ ...one, visibility });
  for (const one of records) {
    // A record of a series is hidden on all its days, as the others would still see the rest.
    // Without a series nothing is spread in.
    const everyDay = one.seriesId && { seriesScope: 'series' as const };
    editRecord(service, heard.me, one, { visibility, ...everyDay });
  }
  return sayText(heard.messageId, 'Готово, теперь это видно только тебе.');
}
