import { joinAnd } from '@/contracts/rules/joinAnd';
import { isInfinitive } from '@/contracts/rules/phrase/language/title';
import { wholeWords, wordsOf } from '@/contracts/rules/phrase/language/words';
import { STAYS_AWAY, staysAway } from '@/contracts/rules/phrase/recordNews';
import type { MemberRow } from '../../store/rows';
import type { Service } from '../../store/service';
import { clausesIn, type Heard, isMember, peopleIn, withoutNames } from '../words/heard';
import { type Reply, sayText } from '../words/reply';
import { hasWord } from '../words/sameWord';
import { oneOfEachSeries, stillOpen } from './candidates';
import { meantRecords } from './meantRecords';
import { applyAtOnce, askAbout, changeTo, offerOf } from './offers';
import { askWhoInstead, childrenOn, giveTo, isErrand, needsSomebody } from './takeOver';

const SPEAKS_OF_ONESELF = wholeWords(
  'я|меня|мы|нас|не [а-я]+(?:[ую]|[еи]м)|пропу[а-я]+(?:[ую]|[еи]м)',
);
const SPEAKS_OF_ALL = wholeWords('мы|нас|не [а-я]+[еи]м|пропу[а-я]+[еи]м');
/** «У Лизы» and «к папе» don't tell who stays away. */
const BESIDE = wholeWords('(?:у|ко?|от|для|про|без) [а-я]+', 'g');
/** «Папа не сможет забрать Лизу» is about him alone. */
const WHAT_TO_DO = /(?<=не [а-я]+) (?:[а-я]+ )?[а-я]+(?:ть|ти)(?:сь|ся)? .*$/;
const TAKE_OFF = /^(?:убери|вычеркни)(?:те)? (.+?) (?:со?|из) (.+)$/;

/** Who won't come, and to what. */
type Leaving = { away: MemberRow[]; name: string; isOrder: boolean };

function leavingIn(heard: Heard): Leaving | null {
  const { me, norm, family } = heard;
  if (norm.endsWith('?')) return null;
  const [, whom = '', what = ''] = TAKE_OFF.exec(norm) ?? [];
  if (whom && wordsOf(whom).every((word) => word === 'и' || isMember(word, heard))) {
    return { away: peopleIn({ ...heard, norm: whom }), name: what, isOrder: true };
  }
  const clause = clausesIn(norm).find(staysAway);
  if (!clause) return null;
  const named = peopleIn({ ...heard, norm: norm.replace(BESIDE, ' ').replace(WHAT_TO_DO, '') });
  const isAll = named.length === 0 && SPEAKS_OF_ALL.test(clause);
  const away = isAll ? family : SPEAKS_OF_ONESELF.test(clause) ? [...named, me] : named;
  const name = withoutNames(clause, away, heard).replace(STAYS_AWAY, ' ');
  return away.length > 0 ? { away, name, isOrder: false } : null;
}

/** The record that somebody stays away from. */
function leftIn(service: Service, heard: Heard) {
  const leaving = leavingIn(heard);
  if (!leaving) return null;
  const meant = meantRecords(leaving.name, stillOpen(service, heard, ['EVENT', 'TASK']), heard);
  const found = oneOfEachSeries(meant.found, heard);
  // Лиза has English lessons, too, but «Лёва не пойдёт на английский» is about his.
  const theirs = found.filter(({ participantIds }) =>
    leaving.away.every(({ id }) => participantIds.includes(id)),
  );
  const [one, another] = theirs.length > 0 ? theirs : found;
  // «Не могу найти билеты на утренник» is about the tickets.
  if (!one || !meant.isNamed || meant.share < 0.5) return null;
  // Nor is «не смогу забрать машину» about «Забрать посылку», or «не идёт в школу» about «Позвонить
  // в школу».
  const words = wordsOf(leaving.name);
  if (!leaving.isOrder && isErrand(one) && !words.some(isInfinitive)) return null;
  const things = words.filter((word) => word.length > 2 && !isInfinitive(word));
  return things.some((word) => hasWord(one.title, word))
    ? { ...leaving, meant, one, another }
    : null;
}

export const leavesRecord = (service: Service, heard: Heard): boolean =>
  leftIn(service, heard) !== null;

/**
 * «Лизы на утреннике не будет»: removes her from the participants, and keeps the record for the
 * others. If nobody is left, the assistant asks whether to cancel it.
 */
export function leave(service: Service, heard: Heard): Reply | null {
  const left = leftIn(service, heard);
  if (!left) return null;
  const { away, isOrder, meant, one, another } = left;
  if (another && another.title !== one.title) {
    const titles = [one, another].map(({ title }) => `«${title}»`);
    return sayText(heard.messageId, `О какой записи речь: ${joinAnd(titles)}?`);
  }

  const isAway = (id: string) => away.some((who) => who.id === id);
  const stay = heard.family.filter(({ id }) => one.participantIds.includes(id) && !isAway(id));
  const changes = changeTo(stay);
  // An event without participants is its author's.
  const authorId = service.store.events.get(one.eventId)?.authorId ?? '';
  const isOwn = one.participantIds.length === 0 && isAway(authorId);
  const isChore = one.kind === 'TASK' && !needsSomebody(one, away, heard);
  if (isChore || !(one.participantIds.some(isAway) || isOwn)) {
    const who = stay.length > 0 ? ` Участники: ${joinAnd(changes.participantNames)}.` : '';
    return sayText(heard.messageId, `«${one.title}» остаётся как есть.${who}`);
  }
  const isUndone = isErrand(one) && stay.length === childrenOn(one, heard).length;
  if ((isUndone || stay.length === 0) && needsSomebody(one, away, heard)) {
    const given = clausesIn(heard.norm).map((clause) => giveTo(service, heard, one, clause));
    return given.find(Boolean) ?? askWhoInstead(heard, one);
  }
  const only = { ...meant, found: [one], isAll: false };
  if (stay.length === 0) {
    const turns = meant.isSeries ? { ...meant, isAll: true } : only;
    const offer = offerOf(heard, { operation: 'CANCEL' }, turns);
    return offer && askAbout(offer);
  }
  const offer = offerOf(heard, { operation: 'UPDATE', changes }, only);
  return offer && (isOrder || another ? askAbout(offer) : applyAtOnce(service, heard, offer));
}
