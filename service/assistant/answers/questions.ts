import { asksForPlans } from '@/contracts/rules/phrase/asksForPlans';
import { isInfinitive } from '@/contracts/rules/phrase/language/title';
import { wholeWords, wordsOf } from '@/contracts/rules/phrase/language/words';
import { MS_PER_DAY } from '@/contracts/rules/zonedTime';
import type { Service } from '../../store/service';
import { type Heard, peopleIn, whenIn } from '../words/heard';
import { notice, type Reply, sayText } from '../words/reply';
import { daysAsked, namesUnreadDays } from './daysAsked';
import { ASKS_WHEN, IS_FREE, lookUp } from './lookUp';
import { recall } from './recalling';

const HORIZON_MS = 2 * 365 * MS_PER_DAY;

const IS_QUESTION = wholeWords(
  'что|че|чо|шо|(?:во )?ско(?:ка|ко|лко)|кто|когда|где|куда|как(?! обычно)|чем|на что|есть ли|найди|покажи|свобод[а-я]+|' +
    // «во сколько», «по каким дням», «до какого числа»
    '(?:(?:во?|до|по|на|к|через) )?(?:сколько|как(?:ой|ая|ое|ие|ого|ом|ую|им))',
);
const ASKS_LAST = /(?<!\sна)\s(?:когда|где|во сколько)$/;
const ASKING_WORDS = wholeWords(
  'что|когда|где|куда|как|как[а-я]{2,3}|есть|сколько|кто|чем|нас|меня|мне|мы|про|там|это|был[аио]?|буд[еу]т|' +
    'найди|покажи|нибудь|планы?|планах|расписание|мои|наши|запланировано|дела?|делаем|надо|нужно|сделать|записано|' +
    'ближайш[а-я]+|следующ[а-я]+|числ[оа]|событи[ейя]|занят[аы]?|вечер|раз|недел[юе]|дн(?:и|я|ей|ям)(?! рожд)|начинается|задач[аиу]?|заметк[а-я]+|календар[ье]|помнишь|знаешь',
  'g',
);
/** «код домофона» asks for it. With a value it would be a note. */
const KEYWORD = /^(?:код|пароль|размер|номер|адрес)[^\d:—–-]+$/;

function withoutDays(heard: Heard): string {
  const pieces = [
    ...(daysAsked(heard)?.said ?? []),
    ...(whenIn(heard.text, heard)?.fragments ?? []),
  ];
  return pieces.reduce((text, piece) => text.replace(piece, ' '), heard.norm);
}

/** The words that name the question's subject. Days and people's names don't count. */
export function subjectOf(heard: Heard): string {
  return wordsOf(withoutDays(heard).replace(ASKING_WORDS, ' '))
    .filter((word) => word.length > 2 && peopleIn({ ...heard, norm: word }).length === 0)
    .join(' ');
}

const LEADS_TO_QUESTION =
  /^(?:(?:а|и|ну) )?(?:(?:сегодня|завтра|послезавтра|во? [а-я]+) (?=кто\s))?/;

/** «а когда утренник», «в среду кто свободен», «собрание во сколько» */
export const asksSomething = (norm: string): boolean =>
  norm.replace(LEADS_TO_QUESTION, '').search(IS_QUESTION) === 0 || ASKS_LAST.test(norm);

const ASKS_AFTER_DAY =
  /^(?:(?:у )?[а-я]+ )?(?:что|чего|кто|куда|чем|во сколько|какие)(?![а-я]|[ -]то(?![а-я]))/;
const SAYS_FREE = /(?:^|\s)свобод(?:ен|н[аоы])(?: или нет)?$/;

/** «Вторник что у нас», «я завтра свободна», but not «завтра что-нибудь испечь» */
function asksLater(heard: Heard): boolean {
  const rest = wordsOf(withoutDays(heard)).join(' ');
  return SAYS_FREE.test(rest) || (ASKS_AFTER_DAY.test(rest) && !wordsOf(rest).some(isInfinitive));
}

const ASKED_FIRST =
  /^[^?,.;!]*(?<![а-я])(?:кто|когда|где|куда|во сколько|свобод[а-я]+)\s[^?]*\?(?=\s)/;

/** «Кто свободен в среду? Надо Лизу забрать»: leaves out the reason. */
function withoutReason(heard: Heard): Heard {
  const [norm] = ASKED_FIRST.exec(heard.norm) ?? [];
  return norm ? { ...heard, norm, text: heard.text.slice(0, norm.length) } : heard;
}

const ABOUT_MEMORY = /помнишь|знаешь/;
const WHICH_DAYS =
  'Не понял, о каких днях речь. Назови день или числа, например: «Что с 3 по 8 января?»';

/**
 * «Что завтра?», «Когда стоматолог?», «Свободно в субботу?», «Какой размер обуви у Льва?», «а в
 * пятницу», «планы на завтра»
 */
export function answer(service: Service, message: Heard): Reply | null {
  const heard = withoutReason(message);
  const { norm, now, messageId, timeZone } = heard;
  const days = daysAsked(heard);
  const subject = subjectOf(heard);
  const isFollowUp = norm.startsWith('а ') && !subject;
  const isAsked =
    norm.endsWith('?') ||
    asksSomething(norm) ||
    isFollowUp ||
    asksForPlans(norm) ||
    asksLater(heard);
  if (!isAsked && !KEYWORD.test(norm)) return null;
  if (days && days.from > now.getTime() + HORIZON_MS) {
    return notice(heard, { reason: 'query_horizon_capped' });
  }
  const isRecalled = !days && (subject !== '' || ABOUT_MEMORY.test(norm));
  const known = isRecalled ? recall(service, heard, subject) : null;
  if (known?.isExact && !ASKS_WHEN.test(norm)) return sayText(messageId, known.text);

  // «Свободна ли я на каникулах?» mustn't be answered with the free time of other days.
  const isUnread = !days && namesUnreadDays(norm);
  if (isUnread && (!subject || IS_FREE.test(norm))) return sayText(messageId, WHICH_DAYS);
  const found = lookUp(service, heard, days, subject);
  const isFound = found.events?.length || found.notes?.length || found.kind !== 'SEARCH';
  if (known && !isFound) return sayText(messageId, known.text);
  if (isUnread && !isFound) return sayText(messageId, WHICH_DAYS);
  if (KEYWORD.test(norm) && !isFound) return null;
  const empty = { messageId, timezone: timeZone, events: [], slots: [], notes: [] };
  return { delivery: { type: 'answer', payload: { ...empty, ...found } } };
}
