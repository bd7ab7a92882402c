import { capitalize } from '@/contracts/rules/capitalize';
import { normalizePhrase, wordsOf } from '@/contracts/rules/phrase/language/words';
import { type Called, isAddress, type PhrasePeople } from '@/contracts/rules/phrase/people/people';
import { splitReward } from '@/contracts/rules/phrase/reward';
import type { RecordDraft } from '@/time/recordForm/draft';
import { isSaidToTamiro } from './asking';

/** More stars are the price of a prize: «Лёва: кино за 20 звёзд». */
const MOST_FOR_A_CHORE = 10;

/**
 * «Лёва: убрать комнату за 3 звезды» → «Убрать комнату», with 3 stars. Null without stars, and for
 * a prize. A child can't promise stars, so the words stay.
 */
export function readChore(
  title: string,
  { doing, isInstruction }: PhrasePeople,
  { members, selfId }: { members: readonly Called[]; selfId?: string },
): Pick<RecordDraft, 'title' | 'reward'> | null {
  const isChild = (id?: string) => members.some((one) => one.id === id && one.role === 'CHILD');
  if (isChild(selfId) || !doing.some(isChild)) return null;
  const { text, rewardStars } = splitReward(title);
  // «…за 3 звезды, Ася: посуда за 2 звезды» is another chore.
  if (!rewardStars || rewardStars > MOST_FOR_A_CHORE || splitReward(text).rewardStars) return null;

  const [said = '', names = ''] = /^([^:]+):\s*/.exec(text) ?? [];
  const isAssigned =
    said !== '' && wordsOf(names).every((word) => word === 'и' || isAddress(word, members));
  const task = (isAssigned ? text.slice(said.length) : text).trim();
  // «Лёва: посуда за 2 звезды», but not «Лёва: спасибо за 3 звезды»
  const isTask = isInstruction || (isAssigned && !isSaidToTamiro(normalizePhrase(task)));
  return task && isTask
    ? { title: capitalize(task), reward: { stars: rewardStars, needsCheck: true } }
    : null;
}
