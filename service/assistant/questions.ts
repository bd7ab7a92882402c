import type { AnswerPayload } from '@/contracts/chat/answers';
import { endOrHourLater } from '@/contracts/rules/clash';
import { parseWhenPeriod } from '@/contracts/rules/phrase/period';
import { wholeWords } from '@/contracts/rules/phrase/words';
import { addWallDays, dayStart, getZonedParts, MS_PER_DAY } from '@/contracts/rules/zonedTime';
import type { EventRow } from '../rows';
import type { Service } from '../service';
import { canSee } from '../visibility';
import { type Heard, whenIn } from './heard';
import type { Reply } from './reply';

const HOUR_MS = 3_600_000;
const AHEAD_DAYS = 60;
/** When free time is worth offering. */
const WAKING_HOURS = { from: 9, to: 21 };

type Span = { from: number; to: number };
type DatedRow = EventRow & { startsAt: string };

/** The day or the period that the question names; without one, the coming weeks. */
function spanOf(heard: Heard): Span {
  const { norm, now, timeZone } = heard;
  const period = parseWhenPeriod(norm, { now, timeZone });
  if (period) return { from: period.from.getTime(), to: period.to.getTime() };

  const when = whenIn(heard.text, heard);
  if (!when?.hasDate) return { from: now.getTime(), to: now.getTime() + AHEAD_DAYS * MS_PER_DAY };
  const first = getZonedParts(when.startsAt, timeZone);
  const days = norm.includes('выходн') && first.weekday === 6 ? 2 : 1;
  const from = dayStart(first, timeZone)?.getTime() ?? when.startsAt.getTime();
  const to = dayStart(addWallDays(first, days), timeZone)?.getTime() ?? from + days * MS_PER_DAY;
  return { from, to };
}

function plansIn({ store }: Service, { me }: Heard, { from, to }: Span): DatedRow[] {
  return store.events
    .ofFamily(me.familyId)
    .filter((row): row is DatedRow => row.startsAt !== null)
    .filter((row) => row.status === 'CONFIRMED' && !row.completedAt && canSee(me, row))
    .filter((row) => Date.parse(row.startsAt) >= from && Date.parse(row.startsAt) < to)
    .sort((a, b) => Date.parse(a.startsAt) - Date.parse(b.startsAt));
}

const endOf = ({ startsAt, endsAt }: DatedRow) => endOrHourLater(startsAt, endsAt);

function freeIn(plans: DatedRow[], { from, to }: Span, { now, timeZone }: Heard): Span[] {
  const slots: Span[] = [];
  for (let day = from; day < to && slots.length < 20; day += MS_PER_DAY) {
    const midnight = dayStart(getZonedParts(day, timeZone), timeZone)?.getTime() ?? day;
    let free = Math.max(midnight + WAKING_HOURS.from * HOUR_MS, now.getTime());
    const end = midnight + WAKING_HOURS.to * HOUR_MS;
    for (const plan of plans.filter((one) => !one.allDay)) {
      const start = Date.parse(plan.startsAt);
      if (start >= end || endOf(plan) <= free) continue;
      if (start - free >= HOUR_MS) slots.push({ from: free, to: start });
      free = endOf(plan);
    }
    if (end - free >= HOUR_MS) slots.push({ from: free, to: end });
  }
  return slots.slice(0, 20);
}

const QUESTION_WORDS = wholeWords(
  'что|когда|где|какие|какой|какая|есть ли|свободн[а-я]+|ли|кто|у|на|в|во|нас|меня|планы|запланировано',
  'g',
);

/** The words that carry the question's subject, without their endings. */
const subjectsOf = (norm: string) =>
  norm
    .replace(QUESTION_WORDS, ' ')
    .split(/[^а-яa-z0-9]+/)
    .filter((word) => word.length > 2)
    .map((word) => word.slice(0, Math.max(3, word.length - 2)));

const speaksOf = (text: string, subjects: string[]) => {
  const norm = text.toLowerCase().replaceAll('ё', 'е');
  return subjects.some((subject) => norm.includes(subject));
};

const IS_QUESTION = wholeWords('что|когда|где|какие|какой|какая|есть ли|свободн[а-я]+');

/** «Что завтра?», «Когда стоматолог?», «Свободно в субботу?», «Какой код домофона?» */
export function answer(service: Service, heard: Heard): Reply | null {
  const { norm, me, messageId, timeZone } = heard;
  if (!norm.endsWith('?') && norm.search(IS_QUESTION) !== 0) return null;

  const span = spanOf(heard);
  const subjects = subjectsOf(norm);
  const empty = { messageId, timezone: timeZone, events: [], slots: [], notes: [] };
  const reply = (payload: AnswerPayload): Reply => ({ delivery: { type: 'answer', payload } });

  if (/свободн/.test(norm)) {
    const slots = freeIn(plansIn(service, heard, span), span, heard);
    return reply({
      ...empty,
      kind: 'FREE_SLOTS',
      slots: slots.map(({ from, to }) => ({
        from: new Date(from).toISOString(),
        to: new Date(to).toISOString(),
      })),
    });
  }

  if (/^(?:где|как(?:ой|ая|ие))/.test(norm)) {
    const notes = service.store.notes
      .ofFamily(me.familyId)
      .filter((row) => canSee(me, row) && speaksOf(row.text, subjects))
      .slice(0, 10);
    if (notes.length > 0) {
      return reply({
        ...empty,
        kind: 'NOTE_SEARCH',
        notes: notes.map(({ id, text, createdAt }) => ({
          id,
          snippet: text.slice(0, 200),
          createdAt,
        })),
      });
    }
  }

  const isSearch = /^когда/.test(norm);
  const names = new Map(heard.family.map(({ id, profile }) => [id, profile.displayName]));
  const events = plansIn(service, heard, span)
    .filter((row) => !isSearch || speaksOf(row.title, subjects))
    .slice(0, 10)
    .map((row) => ({
      recordType: row.recordType,
      title: row.title,
      startsAt: row.startsAt,
      hasExplicitTime: !row.allDay,
      location: row.location,
      details: row.description?.slice(0, 200) || null,
      participants: row.participantIds.flatMap((id) => names.get(id) ?? []).slice(0, 20),
    }));
  return reply({ ...empty, kind: isSearch ? 'SEARCH' : 'LIST', events });
}
