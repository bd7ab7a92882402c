import type { FamilyMember } from '@/contracts/members';
import type { ReminderValue } from '@/contracts/reminders';
import { capitalize } from '@/contracts/rules/capitalize';
import { whosePlans } from '@/contracts/rules/phrase/asksForPlans';
import { splitErrands } from '@/contracts/rules/phrase/errands';
import { bringsThings, isAppointment } from '@/contracts/rules/phrase/language/appointments';
import { withoutPlease } from '@/contracts/rules/phrase/language/courtesy';
import { withoutEnding } from '@/contracts/rules/phrase/language/ending';
import { asNamed, endsWithVerb, soundsLikeTask } from '@/contracts/rules/phrase/language/title';
import { normalizePhrase, singleBlanks } from '@/contracts/rules/phrase/language/words';
import { isListOfPlans } from '@/contracts/rules/phrase/lines';
import {
  isAddress,
  type PhrasePeople,
  peopleIn,
  withFetchers,
} from '@/contracts/rules/phrase/people/people';
import { isRelay, withoutRelay } from '@/contracts/rules/phrase/people/relay';
import { isRemark, isReport } from '@/contracts/rules/phrase/reports';
import { readPrivacy } from '@/contracts/rules/phrase/secret/onlyForMe';
import { correctedAmount, purchaseItems } from '@/contracts/rules/phrase/shopping/purchaseItems';
import {
  isMeasured,
  isNumberToKeep,
  isReference,
  whoseTrait,
} from '@/contracts/rules/phrase/toRemember';
import { splitVisits } from '@/contracts/rules/phrase/visits';
import {
  reminderFirst,
  splitReminder,
  withReminderFirst,
} from '@/contracts/rules/phrase/when/askedReminder';
import { type DatedPhrase, readDayOfPhrase } from '@/contracts/rules/phrase/when/datedPhrase';
import { quantityText } from '@/contracts/rules/purchaseWording';
import type { RecordDraft } from '@/time/recordForm/draft';
import {
  greetingOf,
  isAbsence,
  isAskedOfSomebody,
  isEditRequest,
  isSaidToTamiro,
  isTalk,
} from './asking';
import { readChore } from './chore';
import { goodsIn } from './goodsIn';
import { peopleOf } from './kinds';
import { type Opening, openingOf } from './openings';

type Moment = { now: Date; timeZone: string };
type Member = Pick<FamilyMember, 'id' | 'displayName' | 'aliases' | 'role'>;
type Family = { members: readonly Member[]; selfId?: string };

const NOBODY: PhrasePeople = { named: [], doing: [], isInstruction: false };

/** What the typed text would become. Null if it is blank. */
export function readPhrase(text: string, context: Moment & Family): RecordDraft | null {
  const phrase = singleBlanks(text).trim();
  if (!phrase) return null;
  const { text: words, isPrivate } = readPrivacy(phrase, context.members);
  const asked = withReminderFirst(withoutPlease(words), context);
  const read = readWords(withoutRelay(asked, context.members), context);
  // Only the author sees it, so it can't be for anybody else.
  const people = isPrivate
    ? NOBODY
    : (read.people ?? peopleIn(phrase, context.members, context.selfId));
  return {
    title: phrase,
    day: null,
    time: null,
    repeat: null,
    items: [],
    ...read,
    ...(read.kind === 'task' && readChore(read.title ?? phrase, people, context)),
    ...(isPrivate && { onlyMine: true }),
    people,
    participantIds: peopleOf(read.kind, people),
  };
}

type Reading = Pick<RecordDraft, 'kind'> & Partial<RecordDraft>;

function readWords(typed: string, context: Moment & Family): Reading {
  const phrase = withoutEnding(typed);
  const norm = normalizePhrase(phrase);
  const greeting = greetingOf(norm);
  if (greeting) {
    const read = readWords(typed.slice(greeting.length), context);
    // A message to the parents isn't said to Тамиро.
    if (/^(?:уважаем|дороги)/.test(greeting)) return read;
    // «Добрый день, составь план на субботу» is said to Тамиро.
    const isRecord = read.time || (read.day && greeting.includes('родители'));
    return isRecord ? read : { kind: 'question' };
  }
  const opening = openingOf(norm);
  // It stays in the title: «Торт 🎂».
  const ending = typed.slice(phrase.length);
  return readAsk(phrase, opening, context) ?? readRecord(phrase, ending, opening, context);
}

/** What only Тамиро can answer or do. */
function readAsk(
  phrase: string,
  { wish, said }: Opening,
  context: Moment & Family,
): Reading | null {
  const { members } = context;
  const norm = normalizePhrase(phrase);
  const isAsked = isAskedOfSomebody(norm, (word) => isAddress(word, members));
  const whose = whosePlans(norm);
  const isAskedFor = whose !== undefined && peopleIn(whose, members).named.length > 0;
  if (isSaidToTamiro(norm) || isAsked || isAskedFor || isRelay(norm, members)) {
    return { kind: 'question' };
  }
  // «Напомни отменить бронь» is a task.
  if (wish !== 'reminder' && isEditRequest(norm)) return { kind: 'edit' };
  // One ticket can't hold both «купить хлеб» and «забрать Мишу в 17».
  const isMixed =
    splitErrands(phrase, members) ||
    (wish !== 'reminder' &&
      (splitVisits(phrase, members) || isListOfPlans(phrase.slice(said.length), context)));
  return isMixed ? { kind: 'question', isMixed: true } : null;
}

function readRecord(
  phrase: string,
  ending: string,
  opening: Opening,
  context: Moment & Family,
): Reading {
  const { members } = context;
  const { wish, said } = opening;
  const body = phrase.slice(said.length);
  if (wish === 'purchase') {
    return { kind: 'purchase', items: purchaseItems(body + ending, members) };
  }
  // In «номер машины а123вс77», «вс» is no Sunday.
  const isForNotes = isMeasured(body) || (/\d{3}/.test(body) && isReference(body));
  if (wish !== 'reminder' && isForNotes) return { kind: 'question' };
  const reminder = wish === 'reminder' ? reminderFirst(body) : splitReminder(body, context);
  const words = reminder?.rest ?? body;
  const day = readDayOfPhrase(words + ending, context);
  const read = day === 'unclear' ? null : day;
  // «Запиши окулиста» lacks a day, «добавь хлеб в список» is no event: Тамиро sorts it out.
  if (wish === 'record' && !read) return { kind: 'question' };
  const unplanned = wish ? null : readUnplanned(words, ending, read, context);
  if (unplanned) return unplanned;

  if (read) return recordFrom(read, opening, reminder?.reminders, context);
  if (day === 'unclear') return { kind: 'question', isDayUnclear: true };
  const title = errandTitle(capitalize(words + ending), members);
  if (!reminder || !title) return { kind: 'task', title, people: peopleFor(words, context) };
  // Without a day, no reminder can be set: Тамиро asks when.
  return {
    kind: 'question',
    title,
    people: peopleFor(said + words, context),
    reminders: reminder.reminders ?? [0],
  };
}

/** What isn't planned, if nobody says «запиши»: a report, a remark, a question, a shopping list. */
function readUnplanned(
  words: string,
  ending: string,
  read: DatedPhrase | null,
  family: Family,
): Reading | null {
  if ((!read || isOnlyToday(read, words)) && isReport(words)) return { kind: 'edit' };
  if (isAbsence(normalizePhrase(read?.title ?? words))) return { kind: 'edit' };
  // «Молоко не 2, а 3 литра» and «2 пачки» are about what is on the list.
  if (!read && correctedAmount(words)) return { kind: 'edit' };
  const isNoted = isReference(words) || isNumberToKeep(words);
  const isTold = isRemark(words) || isNoted || isTrait(words, family);
  if (!read && (isTold || quantityText(words))) return { kind: 'question' };
  const goods = goodsIn(words, read !== null, family.members);
  // «Убери хлеб молоко яйца»
  if (goods && /^убери(?:те)?\s/i.test(goods)) return { kind: 'edit' };
  if (goods) return { kind: 'purchase', items: purchaseItems(goods + ending, family.members) };
  // «Во вторник что у нас»
  return read && isTalk(normalizePhrase(read.title)) ? { kind: 'question' } : null;
}

/** «У Лёвы аллергия на кошек» */
function isTrait(words: string, { members, selfId }: Family): boolean {
  const whose = whoseTrait(normalizePhrase(words));
  return whose !== undefined && peopleIn(whose, members, selfId).named.length > 0;
}

/** «Сегодня помыл полы» is still a report, «купил билеты на сегодня» isn't. */
const isOnlyToday = ({ time, repeat }: DatedPhrase, phrase: string): boolean =>
  !time && !repeat && /(?<![а-я]|(?:на|до|к)\s)сегодня(?![а-я])/.test(normalizePhrase(phrase));

/** «Мам, купи чипсы» → «Купить чипсы». Мама is shown beside the title. */
function errandTitle(title: string, members: readonly Member[]): string {
  const [said, name = ''] = /^([а-яё]+),?\s+купи(?:те)?(?=\s)/i.exec(title) ?? [];
  if (!said || !isAddress(normalizePhrase(name), members)) return title;
  return `Купить${title.slice(said.length)}`;
}

const peopleFor = (text: string, family: Family): PhrasePeople =>
  withFetchers(peopleIn(text, family.members, family.selfId), text, family);

/** An event or a task, with the people whom the phrase mentions. */
function recordFrom(
  { what, lasting, title, day, time, repeat, lastDay }: DatedPhrase,
  { wish, said }: Opening,
  asked: ReminderValue[] | null | undefined,
  family: Family,
): Reading {
  const { members, selfId } = family;
  const isReminder = wish === 'reminder';
  // There is no Марта in «15 марта»: names are looked for in the rest of the phrase.
  const spoken = peopleFor(isReminder ? said + what : what, family);
  const isTaskLike =
    isReminder ||
    spoken.isInstruction ||
    (soundsLikeTask(what) && !(time && isAppointment(what) && bringsThings(what))) ||
    (endsWithVerb(what) && !isAppointment(what) && spoken.doing.length === 0) ||
    readChore(what, spoken, family) !== null;
  // «День рождения мамы, напомни за неделю» is to remind its author, not only мама.
  const isForWriter =
    Boolean(asked?.length) &&
    members.some(({ id, role }) => role === 'ADULT' && spoken.named.includes(id));
  const people =
    isTaskLike || isForWriter || spoken.isMeeting ? withWriter(spoken, selfId) : spoken;
  // Only a child's task can repeat; what adults do every week is an event.
  const isForChild = members.some(({ id, role }) => role === 'CHILD' && people.doing.includes(id));
  const kind = isTaskLike && (!repeat || isForChild) ? 'task' : 'event';
  // A task has no duration.
  const span = kind === 'event' ? lasting : undefined;
  const named = errandTitle(span?.title ?? title, members);

  // A mere «напомни» at the end means an hour ahead, which is enough to get there.
  const usual = asked === null ? [time && !isTaskLike ? 60 : 0] : undefined;
  const reminders = asked ?? usual;
  return {
    kind,
    // «Запиши, что Лизу забирает бабушка» names nothing.
    title: wish === 'record' && kind === 'event' && !said.endsWith('что ') ? asNamed(named) : named,
    day,
    time,
    repeat,
    people,
    ...(span && { durationMin: span.durationMin }),
    ...(lastDay && { repeatUntil: lastDay }),
    ...(reminders && { reminders }),
  };
}

/** «По вторникам отвозить Асю» is an event of Ася and of the person who takes her there. */
const withWriter = (people: PhrasePeople, selfId: string | undefined): PhrasePeople =>
  selfId && people.named.length > 0 && people.doing.length === 0
    ? { ...people, named: [...new Set([...people.named, selfId])] }
    : people;
