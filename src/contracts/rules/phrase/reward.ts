import { MAX_REWARD_STARS } from '../../constants';
import { AMOUNT, amountValue, normalizePhrase } from './language/words';

/** A pattern for «за 3 звезды». */
export const REWARD = `за\\s(${AMOUNT})\\sзв[её]зд[а-яё]*`;
const ANY_REWARD = new RegExp(`(?:^|[\\s,.]+)${REWARD}`, 'i');

/** «Убрать комнату за 3 звезды до субботы» → «Убрать комнату до субботы», and the stars. */
export function splitReward(text: string): { text: string; rewardStars?: number } {
  const [said = '', amount = ''] = ANY_REWARD.exec(text) ?? [];
  const rewardStars = Math.min(amountValue(normalizePhrase(amount)), MAX_REWARD_STARS);
  return rewardStars > 0 ? { text: text.replace(said, ''), rewardStars } : { text };
}
