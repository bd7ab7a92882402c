/** «Стоматолога перенеси на четверг» */
const VERB_LATE =
  /^(?!(?:перенеси|передвинь|сдвинь|отмени|удали|убери|вычеркни|отметь|напомни|не)(?:те)?\s)(.+?)\s((?:перенеси|передвинь|сдвинь|отмени|удали|убери|вычеркни|отметь)(?:те)?)(?=[\s.!]|$)/is;
/** «Напомни за час до бассейна» */
const REMINDER_FIRST =
  /^напомни(?:те)?(?:\sмне)?\s(за\s.+?|накануне)\s(?:до|перед|про|об?)\s(.+)$/is;
/** «Собрание не в 18, а в 19» */
const NOT_THEN_BUT = /\sне\s.+?[\s,]а\s(?=(?:во?|на|ко?)\s|сегодня|завтра|послезавтра)/i;
/** «Собрание в 19, а не в 18», «завтра в 19 вместо 18» */
const THEN_NOT =
  /\s((?:во?|на|ко?)\s[^,]+?)(?:(?:,\s|,?\sа\s)не\s(?:во?|на|ко?)\s|\sвместо\s(?=\d|(?:сегодня|завтра|[а-я]+(?:а|ы|у|и)$))).+$/i;

/** Other ways to ask for an edit, in the words that most people choose. */
export const inUsualWords = (said: string): string =>
  said
    .replace(VERB_LATE, '$2 $1')
    .replace(REMINDER_FIRST, 'напомни про $2 $1')
    .replace(NOT_THEN_BUT, ' теперь ')
    .replace(THEN_NOT, ' теперь $1');

/** «На дачу не в четверг, а в субботу» speaks of something that stands there already. */
export const isCorrected = (said: string): boolean =>
  NOT_THEN_BUT.test(said) || THEN_NOT.test(said);
