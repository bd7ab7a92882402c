import type { FamilyMember } from '@/contracts/members';
import { capitalize } from '@/contracts/rules/capitalize';
import { isNamed } from '@/contracts/rules/phrase/names';
import { purchaseItems } from '@/contracts/rules/phrase/purchaseItems';
import { soundsLikeTask } from '@/contracts/rules/phrase/title';
import { normalizePhrase, wholeWords, wordsOf } from '@/contracts/rules/phrase/words';
import type { RecordDraft } from '@/time/recordForm/draft';
import { draftFromPhrase, type Moment } from './draftFromPhrase';

type Member = Pick<FamilyMember, 'id' | 'displayName' | 'aliases' | 'role'>;

const QUESTION =
  /^(?:что|когда|где|кто|как|сколько|почему|зачем|какой|какая|какие|какое|чем|куда|есть ли|покажи|расскажи)(?![а-я])/;
const EDIT = wholeWords(
  'перенеси|перенести|перенесите|отмени|отменить|отменяется|удали|удалить|' +
    'поменяй|поменять|измени|изменить|сдвинь|сдвинуть|передвинь',
);
const PURCHASE = /^(?:(?:надо|нужно)\s+)?(?:купить|купи|куплю|докупить|докупи)(?:\s+|$)/;
const REMINDER = /^(?:напомни|напомнить|напоминание)(?:\s+мне)?(?:\s*,\s*|\s+|$)(?:что(?:бы)?\s+)?/;

/** What the typed line would become. Null while it is blank. */
export function readPhrase(
  text: string,
  { members, ...moment }: Moment & { members: readonly Member[] },
): RecordDraft | null {
  const phrase = text.trim();
  if (!phrase) return null;
  const norm = normalizePhrase(phrase);
  const participantIds = membersInPhrase(phrase, members);
  const plain = { title: phrase, day: null, time: null, repeat: null, participantIds, items: [] };

  if (phrase.endsWith('?') || QUESTION.test(norm)) return { ...plain, kind: 'question' };
  if (EDIT.test(norm)) return { ...plain, kind: 'edit' };
  const buying = PURCHASE.exec(norm)?.[0];
  if (buying)
    return { ...plain, kind: 'purchase', items: purchaseItems(phrase.slice(buying.length)) };

  const reminding = REMINDER.exec(norm)?.[0] ?? '';
  const body = phrase.slice(reminding.length);
  const dated = draftFromPhrase(body, moment);
  if (!dated) return { ...plain, kind: 'task', title: capitalize(body) };

  const isTaskLike = reminding !== '' || soundsLikeTask(dated.title);
  // Only a child's task can repeat; what adults do every week stands in the calendar.
  const namesChild = members.some(
    ({ id, role }) => role === 'CHILD' && participantIds.includes(id),
  );
  return {
    ...plain,
    ...dated,
    kind: isTaskLike && (!dated.repeat || namesChild) ? 'task' : 'event',
  };
}

/** «забрать Асю», «маме»: who is named, by name or by alias, in the family's order. */
export function membersInPhrase(phrase: string, members: readonly Member[]): string[] {
  const words = new Set(wordsOf(phrase));
  return members
    .filter(({ displayName, aliases }) =>
      [displayName, ...aliases].some((name) => isNamed(name, words)),
    )
    .map(({ id }) => id);
}
