import type { MemberRow } from '../rows';
import type { Service } from '../service';
import type { Reply } from './reply';
import { saveRecord } from './saveRecord';

/**
 * «Напомни завтра в 10 позвонить бабушке» is clear enough: a reminder must not wait for somebody to
 * press «Добавить». If something has to be asked first, this holds for the answer, too.
 */
export function saveAtOnce(service: Service, me: MemberRow, reply: Reply): Reply {
  const { delivery, memo } = reply;
  if (delivery.type !== 'card') return { ...reply, memo: { ...memo, savesAtOnce: true } };
  const card = delivery.payload;
  const saved = card.records.map((one) => saveRecord(service, me, card, one).id);
  // Nothing is left to decide: not even whether it replaces a record of the same name.
  const records = card.records.map((one) => ({ ...one, autoConfirmed: true, similarEvents: [] }));
  return {
    delivery: { type: 'card', payload: { ...card, records } },
    memo: { saved },
    status: 'CONFIRMED',
  };
}
