import { MAX_REWARD_STARS } from '../../constants';
import { AMOUNT, amountValue, normalizePhrase } from './language/words';

const STARS = `(${AMOUNT})\\sзв[её]зд[а-яё]*`;
/** A pattern for «за 3 звезды». */
export const REWARD = `за\\s${STARS}`;
/** At the end, «помыть посуду, 3 звезды» means the same. */
const ANY_REWARD = new RegExp(
  `(?:^|[\\s,.]+)${REWARD}|(?:,|\\s[+–—-])\\s?${STARS}(?=[\\s.!]*$)`,
  'i',
);

/** «Убрать комнату за 3 звезды до субботы» → «Убрать комнату до субботы», and the stars. */
export function splitReward(text: string): { text: string; rewardStars?: number } {
  const [said = '', amount, last] = ANY_REWARD.exec(text) ?? [];
  const rewardStars = Math.min(
    amountValue(normalizePhrase(amount ?? last ?? '')),
    MAX_REWARD_STARS,
  );
  return rewardStars > 0 ? { text: text.replace(said, ''), rewardStars } : { text };
}
