/** «Секунду… Отменено. Ещё» */
export const sentences = (parts: readonly string[]) =>
  parts.reduce((before, next) => `${before}${/[.!?…]$/.test(before) ? '' : '.'} ${next}`);
