// The ranges are dashes, symbols and emoji. The colon of «в магазин:» and the bracket of «(каб. 12)»
// belong to the words.
const LAST_WORD = /^.*(?:[^\s.,!…:;=^()\u200b-\u2015\u2190-\uffff-]|:(?![()-])|\)(?<=\([^()]*\)))/s;
const MARKS = /[.,!…:;=^()-]+/g;

/** Removes what stands after the last word: «врач завтра в 10. 🙏», «молоко)))». */
export const withoutEnding = (phrase: string): string =>
  phrase.slice(0, LAST_WORD.exec(phrase)?.[0].length);

/** « 🎂» after «торт! 🎂», nothing after «молоко)))» */
export const emojiAfter = (phrase: string): string =>
  phrase.slice(withoutEnding(phrase).length).replace(MARKS, '').trimEnd();
