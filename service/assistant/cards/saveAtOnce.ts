import type { MemberRow } from '../../store/rows';
import type { Service } from '../../store/service';
import type { Reply } from '../words/reply';
import { saveRecord } from './saveRecord';

/**
 * Saves without confirmation, as after «Напомни завтра в 10 позвонить бабушке»: a reminder must not
 * depend on somebody pressing «Добавить». If a question comes first, the record is saved right
 * after the answer.
 */
export function saveAtOnce(service: Service, me: MemberRow, reply: Reply): Reply {
  const { delivery, memo } = reply;
  if (delivery.type !== 'card') return { ...reply, memo: { ...memo, savesAtOnce: true } };
  const card = delivery.payload;
  const saved = card.records.map((one) => saveRecord(service, me, card, one).id);
  // Nothing is left to decide, so the card doesn't offer to replace similar records either.
  const records = card.records.map((one) => ({ ...one, autoConfirmed: true, similarEvents: [] }));
  return {
    delivery: { type: 'card', payload: { ...card, records } },
    memo: { saved },
    status: 'CONFIRMED',
  };
}
