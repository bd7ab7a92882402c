/*
 * Carries out orders that don't name their object, by taking it from the assistant's last three
 * entries. A bare order first tries to undo the last entry through `act`. Otherwise the order is
 * rewritten with the title of a recent record and handed to `editExisting`, as if the member had
 * named it.
 */
import type { ChatDeliveryActionRequest } from '@/contracts/chat/deliveryActions';
import type { Service } from '../service';
import { act } from './act';
import { editExisting } from './edits/editExisting';
import { type Heard, whenIn } from './heard';
import { type Reply, sayText } from './reply';
import { type SaidRow, saidBefore } from './saidBefore';

// Orders that name nothing mean what the talk was about.

const ORDER =
  /^(перенеси|передвинь|сдвинь|отмени|удали|убери)(?:те)?(?:\s(?:его|е[её]|это))?(\s(?:на|в)\s.+|[\s.!]*)$/is;
const RECENT = 3;

/** «отмени», «перенеси на 15», and «на пятницу» where that was asked */
export function orderAboutLast(service: Service, heard: Heard): Reply | null {
  const said = saidBefore(service, heard).slice(-RECENT);
  const last = said.at(-1);
  // After a question about where to move a record, a bare «на пятницу» is enough, provided that
  // `whenIn` can read a time in it.
  if (last?.memo.toMove && /^(?:на|в)\s/i.test(heard.text) && whenIn(heard.text, heard)) {
    return editExisting(service, { ...heard, text: `перенеси ${last.memo.toMove} ${heard.text}` });
  }
  const [, order, to = ''] = ORDER.exec(heard.text) ?? [];
  if (!order) return null;
  const undo = !to.trim() && last && undoOf(last);
  if (undo) {
    const { result } = act(service, heard.me, last, undo);
    const isUndone = result === 'undone' || result === 'rejected';
    return sayText(heard.messageId, isUndone ? 'Отменил.' : 'Это уже не отменить.');
  }
  // The nearest entry about exactly one record wins: after a card for «Каток», «перенеси на 15»
  // becomes «перенеси Каток на 15».
  const title = said.map(subjectOf).findLast(Boolean);
  return title ? editExisting(service, { ...heard, text: `${order} ${title}${to}` }) : null;
}

/** The button that takes back what was done without asking. */
function undoOf({ entry, memo }: SaidRow): ChatDeliveryActionRequest | null {
  if (entry.type === 'card' && memo.saved) return { action: 'reject' };
  if (entry.type === 'edit_offer' && entry.payload.resolution) return { action: 'edit_undo' };
  const isWritten = entry.type === 'notice' && (memo.purchases || memo.memory);
  return isWritten ? { action: 'undo' } : null;
}

/** The one record that an entry is about. */
function subjectOf({ entry }: SaidRow): string | undefined {
  const records =
    (entry.type === 'card' && entry.payload.records) ||
    (entry.type === 'edit_offer' && entry.payload.candidates) ||
    (entry.type === 'answer' && entry.payload.events) ||
    [];
  // With two records or more there is no telling which one is meant, so the search goes on to an
  // earlier entry.
  return records.length === 1 ? records[0]?.title : undefined;
}
