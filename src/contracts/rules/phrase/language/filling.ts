import { normalizePhrase } from './words';

/** Words that say nothing about the wish after them: «и ещё купить», «так, купить». */
export const FILLING = 'и|а|ну|ой|так|вот|короче|кстати|значит|ладно|еще|также|тоже|опять';
const FILLED = new RegExp(`^(?:(?:${FILLING}),?\\s+)+`);

/** «и ещё хлеб» → «хлеб» */
export const withoutFilling = (phrase: string): string =>
  phrase.slice(FILLED.exec(normalizePhrase(phrase))?.[0].length);
