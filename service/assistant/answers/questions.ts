import type { AnswerEvent, AnswerPayload } from '@/contracts/chat/answers';
import { truncateUnits } from '@/contracts/chat/truncate';
import { isRecordOf } from '@/contracts/rules/isRecordOf';
import { wholeWords, wordsOf } from '@/contracts/rules/phrase/language/words';
import { MS_PER_DAY } from '@/contracts/rules/zonedTime';
import { canSee } from '../../members/visibility';
import type { Service } from '../../store/service';
import { type Heard, peopleAsked, peopleIn, whenIn } from '../words/heard';
import { likeness } from '../words/likeness';
import { notice, type Reply, sayText } from '../words/reply';
import {
  busyTimeOf,
  type DatedRow,
  freeIn,
  hoursIn,
  isInDayPart,
  plansOf,
  type Span,
  spanIn,
  touches,
} from './plans';
import { recall } from './recalling';

const HORIZON_MS = 2 * 365 * MS_PER_DAY;
const MAX_FOUND = 10;

const IS_QUESTION = wholeWords(
  'что|че|чо|шо|(?:во )?ско(?:ка|ко|лко)|кто|когда|где|куда|как(?! обычно)|как(?:ой|ая|ое|ие)|сколько|чем|на что|есть ли|во сколько|найди|покажи|свобод[а-я]+',
);
const ASKS_LAST = /(?<!\sна)\s(?:когда|где|во сколько)$/;
const ASKING_WORDS = wholeWords(
  'что|когда|где|куда|как|как[а-я]{2}|есть|сколько|кто|чем|нас|меня|мне|мы|про|там|это|было|буд[еу]т|' +
    'найди|покажи|нибудь|планы?|планах|запланировано|дела|делаем|надо|нужно|сделать|записано|' +
    'ближайш[а-я]+|следующ[а-я]+|начинается|задач[аиу]?|заметк[а-я]+|календар[ье]|помнишь|знаешь',
  'g',
);
/** «код домофона» asks for it. With a value it would be a note. */
const KEYWORD = /^(?:код|пароль|размер|номер|адрес)[^\d:—–-]+$/;

/** The words that name the question's subject. People's names don't count. */
export function subjectOf(heard: Heard): string {
  const fragments = whenIn(heard.text, heard)?.fragments ?? [];
  const rest = fragments.reduce((text, piece) => text.replace(piece, ' '), heard.norm);
  return wordsOf(rest.replace(ASKING_WORDS, ' '))
    .filter((word) => word.length > 2 && peopleIn({ ...heard, norm: word }).length === 0)
    .join(' ');
}

const speaksOf = (text: string, subject: string) => likeness(subject, text) >= 0.5;

const LEADS_TO_QUESTION =
  /^(?:(?:а|и|ну) )?(?:(?:сегодня|завтра|послезавтра|во? [а-я]+) (?=кто\s))?/;

/** «а когда утренник», «в среду кто свободен», «собрание во сколько» */
export const asksSomething = (norm: string): boolean =>
  norm.replace(LEADS_TO_QUESTION, '').search(IS_QUESTION) === 0 || ASKS_LAST.test(norm);

const ASKED_FIRST =
  /^[^?,.;!]*(?<![а-я])(?:кто|когда|где|куда|во сколько|свобод[а-я]+)\s[^?]*\?(?=\s)/;

/** «Кто свободен в среду? Надо Лизу забрать»: leaves out the reason. */
function withoutReason(heard: Heard): Heard {
  const [norm] = ASKED_FIRST.exec(heard.norm) ?? [];
  return norm ? { ...heard, norm, text: heard.text.slice(0, norm.length) } : heard;
}

type Found = Pick<AnswerPayload, 'kind'> & Partial<AnswerPayload>;

/**
 * «Что завтра?», «Когда стоматолог?», «Свободно в субботу?», «Какой размер обуви у Льва?», «а в
 * пятницу»
 */
export function answer(service: Service, message: Heard): Reply | null {
  const heard = withoutReason(message);
  const { norm, now, messageId, timeZone } = heard;
  const subject = subjectOf(heard);
  const isFollowUp = norm.startsWith('а ') && !subject;
  const isAsked = norm.endsWith('?') || asksSomething(norm) || isFollowUp;
  if (!isAsked && !KEYWORD.test(norm)) return null;
  const span = spanIn(heard);
  if (span && span.from > now.getTime() + HORIZON_MS) {
    return notice(heard, { reason: 'query_horizon_capped' });
  }
  const isRecalled = !span && (subject !== '' || ABOUT_MEMORY.test(norm));
  const known = isRecalled ? recall(service, heard, subject) : null;
  if (known?.isExact && !ASKS_WHEN.test(norm)) return sayText(messageId, known.text);

  const found = lookUp(service, heard, span, subject);
  const isFound = found.events?.length || found.notes?.length || found.kind !== 'SEARCH';
  if (known && !isFound) return sayText(messageId, known.text);
  if (KEYWORD.test(norm) && !isFound) return null;
  const empty = { messageId, timezone: timeZone, events: [], slots: [], notes: [] };
  return { delivery: { type: 'answer', payload: { ...empty, ...found } } };
}

const ABOUT_MEMORY = /помнишь|знаешь/;
const ASKS_WHEN = /^(?:когда|где|во сколько|найди)/;

function lookUp(service: Service, heard: Heard, span: Span | null, subject: string): Found {
  const { norm, me, now } = heard;
  const ahead = (days: number) => ({ from: now.getTime(), to: now.getTime() + days * MS_PER_DAY });
  const people = peopleAsked(heard).map(({ id }) => id);
  const plans = plansOf(service, me)
    .filter((row) => !row.completedAt)
    .filter((row) => people.length === 0 || people.some((id) => isRecordOf(id, row)));
  if (/свобод/.test(norm)) return freeTime(heard, span ?? ahead(7), plans);

  const notes = notesOn(service, heard, subject);
  if (norm.includes('заметк')) return { kind: 'NOTE_SEARCH', notes };

  const isSearch = subject !== '' && (!span || ASKS_WHEN.test(norm));
  const period = span ?? ahead(isSearch ? 365 : 60);
  const events = plans
    .filter((row) => touches(period, row) && isInDayPart(row, period, heard))
    .filter((row) => !norm.includes('задач') || row.recordType === 'TASK')
    .filter((row) => !isSearch || speaksOf(row.title, subject));
  if (isSearch && events.length === 0 && notes.length > 0) return { kind: 'NOTE_SEARCH', notes };
  return { kind: isSearch ? 'SEARCH' : 'LIST', events: shown(heard, events) };
}

/** The free gaps, and the plans between them. */
function freeTime(heard: Heard, span: Span, plans: DatedRow[]): Found {
  const hours = hoursIn(span, heard);
  const inTheWay = plans.filter((plan) => {
    const busy = busyTimeOf(plan);
    return busy && hours.some(({ from, to }) => busy.from < to && busy.to > from);
  });
  const slots = freeIn(hours, inTheWay).map(({ from, to }) => ({
    from: new Date(from).toISOString(),
    to: new Date(to).toISOString(),
  }));
  return { kind: 'FREE_SLOTS', slots, events: shown(heard, inTheWay) };
}

/** Notes on the subject, or all of them without one: «что в заметках?» */
const notesOn = ({ store }: Service, { me }: Heard, subject: string) =>
  store.notes
    .ofFamily(me.familyId)
    .filter((row) => canSee(me, row) && (!subject || speaksOf(row.text, subject)))
    .reverse()
    .slice(0, MAX_FOUND)
    .map(({ id, text, createdAt }) => ({ id, snippet: truncateUnits(text, 200), createdAt }));

function shown({ family }: Heard, rows: DatedRow[]): AnswerEvent[] {
  const names = new Map(family.map(({ id, profile }) => [id, profile.displayName]));
  return rows.slice(0, MAX_FOUND).map((row) => ({
    recordType: row.recordType,
    title: row.title,
    startsAt: row.startsAt,
    hasExplicitTime: !row.allDay,
    location: row.location,
    details: truncateUnits(row.description ?? '', 200) || null,
    participants: row.participantIds.flatMap((id) => names.get(id) ?? []).slice(0, 20),
  }));
}
