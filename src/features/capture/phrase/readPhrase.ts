import type { FamilyMember } from '@/contracts/members';
import { capitalize } from '@/contracts/rules/capitalize';
import { type DatedPhrase, readDatedPhrase } from '@/contracts/rules/phrase/datedPhrase';
import { type PhrasePeople, peopleIn } from '@/contracts/rules/phrase/people';
import { isShoppingList, purchaseItems } from '@/contracts/rules/phrase/purchaseItems';
import { asNamed, soundsLikeTask } from '@/contracts/rules/phrase/title';
import { normalizePhrase } from '@/contracts/rules/phrase/words';
import type { RecordDraft } from '@/time/recordForm/draft';
import { isEditRequest, isSaidToTamiro } from './asking';
import { peopleOf } from './kinds';
import { type Opening, openingOf } from './openings';

type Moment = { now: Date; timeZone: string };
type Member = Pick<FamilyMember, 'id' | 'displayName' | 'aliases' | 'role'>;
type Family = { members: readonly Member[]; selfId?: string };

/** What the typed line would become. Null while it is blank. */
export function readPhrase(
  text: string,
  { members, selfId, ...moment }: Moment & Family,
): RecordDraft | null {
  const phrase = text.trim();
  if (!phrase) return null;
  const plain = { title: phrase, day: null, time: null, repeat: null, items: [] };
  const draft = (
    fields: Pick<RecordDraft, 'kind'> & Partial<RecordDraft>,
    people = peopleIn(phrase, members),
  ) => ({ ...plain, ...fields, people, participantIds: peopleOf(fields.kind, people) });

  const norm = normalizePhrase(phrase);
  const opening = openingOf(norm);
  const { wish, said } = opening;
  if (isSaidToTamiro(norm)) return draft({ kind: 'question' });
  // «Напомни отменить бронь» is something to do.
  if (wish !== 'reminder' && isEditRequest(norm)) return draft({ kind: 'edit' });

  const body = phrase.slice(said.length);
  if (wish === 'purchase') return draft({ kind: 'purchase', items: purchaseItems(body) });
  const read = readDatedPhrase(body, moment);
  // «Запиши окулиста» needs a question, and «добавь хлеб в список» knows where it belongs.
  if (wish === 'record' && !read) return draft({ kind: 'question' });
  const goods = wish ? null : goodsIn(phrase, read !== null);
  if (goods) return draft({ kind: 'purchase', items: purchaseItems(goods) });

  // «Напомни в девять» means at nine, whatever the habit is.
  const asked = wish === 'reminder' && { reminders: [0] };
  if (!read) return draft({ kind: 'task', title: capitalize(body), ...asked });
  const { people, ...record } = recordFrom(read, opening, { members, selfId });
  return draft({ ...record, ...asked }, people);
}

const BUYING_LAST = /^(?:(?:надо|нужно)\s+)?(.+)(?<!что|где|забыли?)\s(?:купить|купи)[.!]*$/i;

/** «молоко 2 пачки купить», «молоко, хлеб» */
function goodsIn(phrase: string, isDated: boolean): string | null {
  // «Молоко 3.2» is no third of February.
  if ((!isDated || /\d\.\d/.test(phrase)) && isShoppingList(phrase)) return phrase;
  return (!isDated && BUYING_LAST.exec(phrase)?.[1]) || null;
}

/** An event or a task, and the people of whom it speaks. */
function recordFrom(
  { what, ...dated }: DatedPhrase,
  { wish, said }: Opening,
  { members, selfId }: Family,
) {
  const isReminder = wish === 'reminder';
  // «15 марта» is no Марта: people are looked for in what is left of the phrase.
  const spoken = peopleIn(isReminder ? said + what : what, members);
  const isTaskLike = isReminder || spoken.isDeed || soundsLikeTask(what);
  const people = isTaskLike ? withWriter(spoken, selfId) : spoken;
  // Only a child's task can repeat; what adults do every week stands in the calendar.
  const isForChild = members.some(({ id, role }) => role === 'CHILD' && people.doing.includes(id));
  const kind = isTaskLike && (!dated.repeat || isForChild) ? 'task' : 'event';
  const title = wish === 'record' && kind === 'event' ? asNamed(dated.title) : dated.title;
  return { ...dated, title, kind, people } as const;
}

/** «По вторникам отвозить Асю»: as an event it is for her, and for the one who takes her there. */
const withWriter = (people: PhrasePeople, selfId: string | undefined): PhrasePeople =>
  selfId && people.named.length > 0 && people.doing.length === 0
    ? { ...people, named: [...new Set([...people.named, selfId])] }
    : people;
