import { CLUB } from '../language/appointments';
import { soundsLikeTask } from '../language/title';
import { wholeWords } from '../language/words';

/** Not «билеты на футбол» */
const LESSON = wholeWords(
  '(?<!(?<![а-я])(?:в|на|за|про|под|вместо)\\s)(?:' +
    'школа|(?:дет)?сад(?:ик)?|ясли|продленка|подготовка|развивашк[аи]|уроки?|заняти[ея]|курсы|' +
    `английский|англ|математика|${CLUB})`,
);
/**
 * «школа закрыта», «турнир по шахматам», «футбол по телеку», «тренировка на этой неделе», but not
 * «подготовка к экзамену»
 */
const ONCE =
  /(?<![а-я])(?:(?:нет?|без)(?![а-я]|\s[а-я]+ть)|закры|отмен|ремонт|каникул|карантин|удаленк|дистан|лагер|соревнован|турнир|чемпионат|матч|финал|сборы|концерт|(?<!к\s)(?:экзамен|контрольн|зачет|олимпиад)|тел(?:ек|евиз)|тв(?![а-я])|открыт|пробн|мастер-класс|вместо|только|на\s[а-я]+\.?\sнеделе)/;

/**
 * Whether a clause is about lessons, training, a club, school or kindergarten. These are every week,
 * even on days that would otherwise be single ones: «танцы во вторник и четверг в 17:30».
 */
export const isWeeklyLesson = (clause: string): boolean =>
  LESSON.test(clause) && !ONCE.test(clause) && !soundsLikeTask(clause);
