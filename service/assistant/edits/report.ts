import type { EditRecordKind } from '@/contracts/chat/editOffers';
import { wholeWords, wordsOf } from '@/contracts/rules/phrase/language/words';
import { isReport } from '@/contracts/rules/phrase/reports';
import { splitReward } from '@/contracts/rules/phrase/reward';
import { purchaseItems } from '@/contracts/rules/phrase/shopping/purchaseItems';
import { splitPurchaseQuantity } from '@/contracts/rules/purchaseWording';
import { dayKeyOfInstant } from '@/time/wallDate';
import type { MemberRow } from '../../store/rows';
import type { Service } from '../../store/service';
import { asksSomething } from '../answers/questions';
import {
  asTitle,
  calledIn,
  clausesIn,
  type Heard,
  membersIn,
  peopleIn,
  saying,
  whenIn,
  withoutNames,
  withoutWhen,
} from '../words/heard';
import { notice, type Reply, sayText } from '../words/reply';
import { isReportOf } from '../words/sameWord';
import { type OpenRecord, oneOfEachSeries, stillOpen } from './candidates';
import { isOn } from './meantDays';
import { meantRecords } from './meantRecords';
import { applyAtOnce, askAbout, offerOf } from './offers';
import { childrenOn } from './takeOver';

const BOUGHT = wholeWords('(?:купи|взя)л[аи]?|куплен[аоы]?', 'i');
const OWN = wholeWords('я');
const TOGETHER = wholeWords('со?', 'i');
const NOT_DONE = wholeWords('не|бы|ли|если|чтобы?|когда');

/** «Сделал уроки», «Лиза полила цветы», «купила хлеб»: ticked if only one record can be meant. */
export function report(service: Service, message: Heard): Reply | null {
  const heard = onlyDone(message);
  const { norm, text } = heard;
  if (norm.endsWith('?') || asksSomething(norm) || NOT_DONE.test(norm)) return null;
  if (isAhead(heard)) return null;

  const told = toldIn(heard);
  const { said, goods, doing } = told;
  const done = whatWasDone(service, heard, told);
  const meant = done && atTurnSaid(done, heard);
  const offer = meant && offerOf(heard, { operation: 'COMPLETE' }, meant);
  if (offer) {
    const isSure = meant.found.every((one) => isSurelyDone(doing, one, said, heard));
    return isSure ? applyAtOnce(service, heard, offer) : askAbout(offer);
  }
  if (!isReport(text)) return null;
  if (!namesSomething(said, heard)) {
    const question = sayText(heard.messageId, 'Что именно? Назови дело, и я отмечу.');
    return goods === null ? question : { ...question, memo: { order: 'отметь', to: '' } };
  }
  const items = [{ id: heard.messageId, title: asTitle(goods ?? text) }];
  return notice(heard, { reason: 'edit_not_found', items });
}

const IS_MISSING = wholeWords(
  'нет|не (?:было|наш(?:ел|ла|ли)|взял[аи]?|купил[аи]?|успел[аи]?|сделал[аи]?)|забыл[аи]?|(?:закончил|остал)(?:ся|ась|ось|ись)',
  'g',
);
const ALL = wholeWords('все');
/** Often without a comma: «всё купила хлеб забыла» */
const BOUGHT_ALL = /^(?:все (?:купил|взял)[аи]?|(?:купил|взял)[аи]? все)(?= [а-я]+ )/;
/** «Молоко купил а хлеба не было» */
const BUT_NOT = /(?= а (?:[а-я]+ )?не(?:т|) )/;
const ONLY = /^(?:только|вот|но|еще) /;

/**
 * «Взял молоко. Порошка нет нигде»: only the milk was bought. «Всё купила, только хлеба нет» is all
 * but the bread.
 */
function onlyDone(heard: Heard): Heard {
  const clauses = clausesIn(heard.norm.replace(BOUGHT_ALL, '$&,').replace(BUT_NOT, ','));
  const missing = clauses.filter((clause) => clause.search(IS_MISSING) >= 0);
  if (missing.length === 0 || missing.length === clauses.length) return heard;
  const done = clauses.filter((clause) => !missing.includes(clause)).join(', ');
  const things = missing.map((clause) => clause.replace(IS_MISSING, '').replace(ONLY, ''));
  return saying(ALL.test(done) ? `${done} кроме ${things.join(', ')}` : done, heard);
}

/** «Купил билеты на завтра» is a plan, while «вчера» only tells when something was done. */
function isAhead(heard: Heard): boolean {
  const when = whenIn(heard.text, heard);
  if (when?.hasTime) return when.startsAt > heard.now;
  return when !== null && dayKeyOfInstant(when.startsAt, heard) > dayKeyOfInstant(heard.now, heard);
}

type Told = {
  /** The report without names and days. */
  said: string;
  /** What was bought. */
  goods: string | null;
  doing: MemberRow[];
};

function toldIn(heard: Heard): Told {
  const { norm, text } = heard;
  const told = membersIn(heard).doing;
  // «Мама, я сделал уроки» only addresses her: the author did it.
  const doing = OWN.test(norm) && told.length > 0 ? [heard.me] : told;
  const what = splitReward(withoutWhen(text, heard)).text;
  const said = withoutNames(what, told, heard);
  return { said, goods: BOUGHT.test(norm) ? said.replace(BOUGHT, ' ') : null, doing };
}

/** Whether an open task or purchase is told to be done: «купила хлеб», but not «сходила в кино». */
export const reportsRecord = (service: Service, heard: Heard): boolean =>
  isReport(heard.text) && whatWasDone(service, heard, toldIn(heard))?.isExact === true;

function whatWasDone(service: Service, heard: Heard, { said, goods, doing }: Told) {
  const find = (name: string, kind: EditRecordKind) => {
    const open = stillOpen(service, heard, [kind]);
    const theirs = open.filter((one) => doing.length === 0 || mayBeDoneBy(doing, one, heard));
    return meantRecords(name, theirs, heard);
  };
  const bought = goods ? purchaseItems(goods, calledIn(heard)) : [];
  const items = bought.map((item) => splitPurchaseQuantity(item).title).join(', ');
  const meant = [...(items ? [find(items, 'PURCHASE')] : []), find(said, 'TASK')].filter(
    ({ found, share }) => found.length > 0 && share >= 0.5,
  );
  if (isReport(heard.text)) return meant.find(({ isExact }) => isExact) ?? meant[0];
  // `isReport` doesn't know «Покрасил забор», but there is a task «Покрасить забор».
  return meant.find(
    ({ isExact, found }) => isExact && found.every((one) => reportsTask(said, one)),
  );
}

/** «Вчера полила цветы» is about yesterday's turn, if that is still open beside today's. */
function atTurnSaid<Meant extends { found: OpenRecord[] }>(meant: Meant, heard: Heard): Meant {
  const when = whenIn(heard.text, heard);
  const ofDay = meant.found.filter((one) => when?.hasDate && isOn(one, when.startsAt, heard));
  return { ...meant, found: oneOfEachSeries(ofDay.length > 0 ? ofDay : meant.found, heard, true) };
}

const reportsTask = (said: string, { title }: OpenRecord) =>
  wordsOf(title).some((its) => wordsOf(said).some((word) => isReportOf(word, its)));

const isAmong = (people: readonly MemberRow[], { participantIds }: OpenRecord) =>
  people.some(({ id }) => participantIds.includes(id));

/** Nobody else can do a child's task, because its stars are the child's. */
const mayBeDoneBy = (doing: MemberRow[], one: OpenRecord, heard: Heard) =>
  isAmong(doing, one) || childrenOn(one, heard).length === 0;

/** If the mother says «Полила цветы», but watering is her daughter's task, the assistant asks. */
function isSurelyDone(doing: MemberRow[], one: OpenRecord, said: string, heard: Heard) {
  if (one.kind !== 'TASK') return true;
  // Tomorrow's turn of a repeating task hasn't been done today, nor today's yesterday.
  const when = one.seriesId ? whenIn(heard.text, heard) : null;
  const doneOn = when?.hasDate ? when.startsAt : heard.now;
  if (one.startsAt && dayKeyOfInstant(one.startsAt, heard) > dayKeyOfInstant(doneOn, heard))
    return false;
  // «Сделали с Лёвой уроки», but not «полил цветы за Лизу»
  const { named } = membersIn({ ...heard, norm: said });
  const together = TOGETHER.test(said) ? named : [];
  return mayBeDoneBy([...doing, ...together, heard.me], one, heard);
}

/** False for «Всё сделала» and «забрала», which don't tell what was done. */
function namesSomething(said: string, heard: Heard) {
  const rest = wordsOf(said).filter((word) => !isReport(word));
  const norm = rest.join(' ');
  return meantRecords(norm, [], heard).isNamed || peopleIn({ ...heard, norm }).length > 0;
}
