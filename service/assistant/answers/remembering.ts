import { MAX_MESSAGE_RECORDS } from '@/contracts/chat/constants';
import type { NoticeItem } from '@/contracts/chat/notices';
import { truncateUnits } from '@/contracts/chat/truncate';
import { MEMORY_TEXT_LIMIT } from '@/contracts/constants';
import { tidyTitle } from '@/contracts/rules/phrase/language/title';
import { normalizePhrase, wholeWords } from '@/contracts/rules/phrase/language/words';
import { factToRemember, whoseTrait } from '@/contracts/rules/phrase/toRemember';
import { remember } from '../../family/memory';
import type { ChatRow, MemoryRow } from '../../store/rows';
import type { Service } from '../../store/service';
import { type Heard, peopleIn, whenIn } from '../words/heard';
import { likeness, mostLike } from '../words/likeness';
import { splitPrivacy } from '../words/remarks';
import { notice, type Reply, sayText } from '../words/reply';
import { knownTo } from './recalling';

/** A saved fact, and the one that it replaced. */
type Written = { after: MemoryRow; before?: MemoryRow };

const asFact = (said: string) => truncateUnits(tidyTitle(said), MEMORY_TEXT_LIMIT);

function saved(heard: Heard, memory: Written[]): Reply {
  const items = memory.map(({ after: { id, text, subjectMemberId } }): NoticeItem => {
    const about = heard.family.find((one) => one.id === subjectMemberId)?.profile.displayName;
    return { id, title: text, about };
  });
  return notice(heard, { reason: 'memory_saved', ...(items.length > 0 && { items }) }, { memory });
}

const ASKS = wholeWords('как(?:ой|ая|ие)');

/** «Лёва не ест лук», but neither «Лёва завтра не ест в школе» nor «Лёва какой размер обуви» */
function isLasting(heard: Heard) {
  const whose = whoseTrait(heard.norm);
  const isTold = whose !== undefined && peopleIn({ ...heard, norm: whose }).length > 0;
  return isTold && !ASKS.test(heard.norm) && !whenIn(heard.norm, heard)?.hasDate;
}

/** «У меня аллергия на пыль»: the others have to read whose it is. */
const OWN = /^(?:у меня|мо[йяеи]|я|мне)(?![а-я])/;

/** «запомни: Лиза не ест рыбу; запасные ключи у соседки». Known facts aren't saved twice. */
export function memorize(service: Service, heard: Heard): Reply | null {
  const { isPrivate, said } = splitPrivacy(heard);
  const told = said.text.replace(/^запиши[\s:,]+/i, '');
  const isFact = isLasting({ ...heard, norm: normalizePhrase(told) });
  const facts = (factToRemember(said.text) ?? (isFact ? told : ''))
    .split(/[;\n]/)
    .map(asFact)
    .filter(Boolean)
    .slice(0, MAX_MESSAGE_RECORDS);
  if (facts.length === 0) return null;

  const written = facts.flatMap((text) => {
    const norm = normalizePhrase(text);
    if (knownTo(service, heard).some((one) => normalizePhrase(one.text) === norm)) return [];
    const named = peopleIn({ ...heard, norm });
    const [one, another] = named.length === 0 && OWN.test(norm) ? [heard.me] : named;
    // «У бабушки аллергия на мёд» may be about either of two.
    const subjectMemberId = one && !another ? one.id : null;
    const visibility = isPrivate ? 'PRIVATE' : undefined;
    const fact = { kind: 'FACT', label: null, subjectMemberId, text, visibility } as const;
    return [{ after: remember(service, heard.me, fact, 'TOLD') }];
  });
  return saved(heard, written);
}

/** «поправь в памяти: аллергия на арахис», «забудь про аллергию» */
export function amendMemory(service: Service, heard: Heard): Reply | null {
  const { store, now } = service;
  const [, forget, said] =
    /^(?:(забудь)|(?:по|ис)правь в памяти)[\s:,]+(.+)$/is.exec(heard.text) ?? [];
  if (!said) return null;
  // «Забудь про Марию Ивановну» names a person, whose text is «Учительница Лёвы». But «забудь про
  // бассейн» isn't about the place: it may mean the lesson.
  const inFull = ({ kind, label, text }: MemoryRow) =>
    kind === 'PERSON' ? `${label}: ${text}` : text;
  const before = mostLike(said, knownTo(service, heard), inFull).found.at(-1);
  // A correction brings new words, so half of them have to match. Only a name in common isn't
  // enough.
  const isMeant = before && likeness(said, inFull(before)) >= (forget ? 1 : 0.5);
  if (!isMeant) return sayText(heard.messageId, 'Такого я не помню.');

  // An allergy that the parents have told of mustn't be lost.
  if (heard.me.profile.role === 'CHILD' && before.authorMemberId !== heard.me.id) {
    return sayText(heard.messageId, 'Это рассказал кто-то другой. Попроси взрослого поправить.');
  }
  if (forget) {
    store.memory.remove(before.id);
    const reply = sayText(heard.messageId, `Забыл: «${inFull(before)}».`);
    return { ...reply, memo: { steps: [{ table: 'memory', before }] } };
  }
  const after = store.memory.put({ ...before, text: asFact(said), updatedAt: now().toISOString() });
  return saved(heard, [{ before, after }]);
}

/** Returns false, and undoes nothing, if somebody has changed one of the facts since. */
export function takeFactsBack({ store }: Service, { memo }: ChatRow): boolean {
  const { memory = [] } = memo;
  const isChanged = ({ after }: Written) =>
    JSON.stringify(store.memory.get(after.id)) !== JSON.stringify(after);
  if (memory.some(isChanged)) return false;
  for (const { before, after } of memory) {
    if (before) store.memory.put(before);
    else store.memory.remove(after.id);
  }
  return true;
}
