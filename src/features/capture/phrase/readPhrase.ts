import type { FamilyMember } from '@/contracts/members';
import { capitalize } from '@/contracts/rules/capitalize';
import { readDatedPhrase } from '@/contracts/rules/phrase/datedPhrase';
import { type PhrasePeople, peopleIn } from '@/contracts/rules/phrase/people';
import { isShoppingList, purchaseItems } from '@/contracts/rules/phrase/purchaseItems';
import { asNamed, soundsLikeTask } from '@/contracts/rules/phrase/title';
import { normalizePhrase } from '@/contracts/rules/phrase/words';
import type { RecordDraft } from '@/time/recordForm/draft';
import { isEditRequest, isSaidToTamiro } from './asking';
import { peopleOf } from './kinds';

type Moment = { now: Date; timeZone: string };
type Member = Pick<FamilyMember, 'id' | 'displayName' | 'aliases' | 'role'>;

const PLEASE = '(?:,?\\s*пожалуйста(?![а-я]))?';
const PURCHASE = new RegExp(
  `^(?:(?:надо|нужно)\\s+)?(?:купить|купи|куплю|докупить|докупи)${PLEASE}(?:\\s*[:,]\\s*|\\s+|$)|` +
    '^(?:в магазин|список покупок|покупки)\\s*:\\s*',
);
/** «молоко 2 пачки купить» */
const BUYING_LAST = /^(?:(?:надо|нужно)\s+)?(.+)(?<!что|где|забыли?)\s(?:купить|купи)[.!]*$/i;
const REMINDER = new RegExp(
  `^(?:напомни|напомните|напомнить|напоминание)(?:\\s+мне)?${PLEASE}(?:\\s*,\\s*|\\s+|$)(?:что(?:бы)?\\s+)?`,
);

/** «Запиши меня на маникюр завтра в 10» is about the rest of it. */
const WRITING =
  /^(?:запиши|добавь|создай|запланируй)(?:те)?(?:,?\s+пожалуйста,?)?(?:\s+(?:событие|задачу|меня(?:\s+на)?)(?![а-яё]))?[\s:]+/i;

/** What the typed line would become. Null while it is blank. */
export function readPhrase(
  text: string,
  { members, selfId, ...moment }: Moment & { members: readonly Member[]; selfId?: string },
): RecordDraft | null {
  const phrase = text.trim();
  if (!phrase) return null;
  const norm = normalizePhrase(phrase);
  const plain = { title: phrase, day: null, time: null, repeat: null, items: [] };
  const draft = (
    fields: Pick<RecordDraft, 'kind'> & Partial<RecordDraft>,
    people = peopleIn(phrase, members),
  ) => ({ ...plain, ...fields, people, participantIds: peopleOf(fields.kind, people) });

  const reminding = REMINDER.exec(norm)?.[0] ?? '';
  if (isSaidToTamiro(norm)) return draft({ kind: 'question' });
  // «Напомни отменить бронь» is something to do.
  if (!reminding && isEditRequest(norm)) return draft({ kind: 'edit' });
  const buying = PURCHASE.exec(norm)?.[0];
  if (buying) return draft({ kind: 'purchase', items: purchaseItems(phrase.slice(buying.length)) });

  // «Напомни в девять» means at nine, whatever the habit is.
  const asked = reminding !== '' && { reminders: [0] };
  const writing = WRITING.exec(phrase)?.[0] ?? '';
  const body = phrase.slice((reminding || writing).length);
  const read = readDatedPhrase(body, moment);
  // «Запиши окулиста» needs a question, and «добавь хлеб в список» knows where it belongs.
  if (writing && !read) return draft({ kind: 'question' });
  // «Молоко 3.2» is no third of February.
  const isList = (!read || /\d\.\d/.test(phrase)) && isShoppingList(phrase);
  const wanted = isList ? phrase : !read && BUYING_LAST.exec(phrase)?.[1];
  if (wanted && !reminding) return draft({ kind: 'purchase', items: purchaseItems(wanted) });
  if (!read) return draft({ kind: 'task', title: capitalize(body), ...asked });

  const { what, ...dated } = read;
  // «15 марта» is no Марта: people are looked for in what is left of the phrase.
  const spoken = peopleIn(reminding + what, members);
  const isTaskLike = reminding !== '' || spoken.isDeed || soundsLikeTask(what);
  const people = isTaskLike ? withWriter(spoken, selfId) : spoken;
  // Only a child's task can repeat; what adults do every week stands in the calendar.
  const isForChild = members.some(({ id, role }) => role === 'CHILD' && people.doing.includes(id));
  const kind = isTaskLike && (!dated.repeat || isForChild) ? 'task' : 'event';
  const title = writing && kind === 'event' ? asNamed(dated.title) : dated.title;
  return draft({ ...dated, title, kind, ...asked }, people);
}

/** «По вторникам отвозить Асю»: as an event it is for her, and for the one who takes her there. */
const withWriter = (people: PhrasePeople, selfId: string | undefined): PhrasePeople =>
  selfId && people.named.length > 0 && people.doing.length === 0
    ? { ...people, named: [...new Set([...people.named, selfId])] }
    : people;
