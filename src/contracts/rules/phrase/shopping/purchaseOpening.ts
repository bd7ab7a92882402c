import { FILLING } from '../language/filling';

/** «по дороге домой», «по пути с работы» */
export const ON_THE_WAY =
  '(?:по\\s+(?:дороге|пути)(?:\\s+(?:домой|с\\s+работы))?|на\\s+обратном\\s+пути)';
const MISSPELT = 'куптиь|куипть|кпуить|купиь|купть|куить|кпить|купиить|куппить';
const BUY = `(?:(?:до)?купи(?:ть|те)?|${MISSPELT}|куплю|приобрести)(?:\\s+бы)?(?:\\s*[:,]\\s*|\\s+|$)`;
const OPENING = new RegExp(
  // «надо купить творог», «ещё купить творог», «забыла купить творог»
  `^(?:(?:${FILLING}),?\\s+)*(?:(?:надо|нужно|необходимо|прошу|забыл[аи]?)\\s+(?:(?:бы|будет|еще)\\s+)*)?${BUY}|` +
    // «в магазин: сыр»
    '^(?:(?:список|перечень)\\s+)?(?:(?:в )?магазин|для магазина|покупок|покупки|к (?:покупке|приобретению))\\s*:\\s*',
);
const URGENT_OPENING = new RegExp(
  `^(?:(?:${FILLING}|надо|нужно|мне|нам|не забудь(?:те)?|не забыть|срочно|обязательно|в магазин|${ON_THE_WAY}),?\\s+)+${BUY}`,
);

/** How a normalised phrase begins that tells what to buy: «надо купить », «в магазин: ». */
export const purchaseOpening = (norm: string): string | undefined => OPENING.exec(norm)?.[0];

/**
 * The same for a phrase without a day, with more words: «не забыть срочно купить соль». «Срочно
 * купить соль сегодня» is a task for that day.
 */
export const undatedPurchaseOpening = (norm: string): string | undefined =>
  purchaseOpening(norm) ?? URGENT_OPENING.exec(norm)?.[0];
