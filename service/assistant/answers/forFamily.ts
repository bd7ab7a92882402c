import { asksLeave, isRelay } from '@/contracts/rules/phrase/people/relay';
import { calledIn, type Heard } from '../words/heard';
import { type Reply, sayText } from '../words/reply';

/**
 * «Скажи маме, что я пришёл», «можно я пойду к Саше в 5»: as a record, it would look as if mother
 * knew, or had agreed.
 */
export function forFamily(_: unknown, heard: Heard): Reply | null {
  const { norm, messageId } = heard;
  if (asksLeave(norm)) return sayText(messageId, 'Это решаю не я — спроси у своих.');
  if (!isRelay(norm, calledIn(heard))) return null;
  const text = norm.includes('чтоб')
    ? 'Передать не могу, но могу записать дело, например: «Папе забрать Лизу».'
    : 'Передать не могу — лучше напиши или позвони.';
  return sayText(messageId, text);
}
