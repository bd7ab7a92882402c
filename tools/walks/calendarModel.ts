import type { AnswerSlot } from '@/contracts/chat/answers';
import type { ChatAssistantEntry } from '@/contracts/chat/entries';
import { getZonedParts, type Instant, MS_PER_DAY, MS_PER_HOUR } from '@/contracts/rules/zonedTime';
import { answerView } from '@/time/answerView';
import { dayKeyOfInstant } from '@/time/wallDate';
import { CALENDAR, EVERYBODY, type Planned } from './familyCalendar';

const timeZone = 'Europe/Moscow';

/** «утром», and its hours */
export type Part = readonly [said: string, from: number, to: number];
export const WHOLE_DAY: Part = ['', 0, 24];

/** What is in the calendar on the days that are asked for. */
type Plans = {
  days: readonly number[];
  part: Part;
  /** What isn't over yet. */
  ahead: Planned[];
  must: Planned[];
  may: Planned[];
};

/** What a true answer says at this moment, whatever Тамиро does. */
export function calendarModel(now: Date) {
  const { hour: hourNow } = getZonedParts(now, timeZone);
  const isOver = ({ lastDay, hour }: Planned) =>
    lastDay < 0 || (lastDay === 0 && hour !== null && hour <= hourNow);
  const isOn = (one: Planned, day: number) => day >= one.day && day <= one.lastDay;

  function plansOf(people: readonly string[], days: readonly number[], part = WHOLE_DAY): Plans {
    const [said, from, to] = part;
    const may = CALENDAR.filter(
      (one) =>
        days.some((day) => isOn(one, day)) &&
        one.people.some((id) => people.includes(id)) &&
        (one.hour === null || (one.hour >= from && one.hour < to)),
    );
    const ahead = may.filter((one) => !isOver(one));
    // A whole day at the dacha needn't be mentioned for «утром».
    const must = ahead.filter(({ hour }) => !said || hour !== null);
    return { days, part, ahead, must, may };
  }

  /** «Когда бассейн?» is answered by the next one, «Завтра есть бассейн?» also by tomorrow's plans. */
  function thing(titles: readonly string[], days?: readonly number[]): Plans {
    const all = CALENDAR.filter(({ title }) => titles.includes(title));
    const onDays = plansOf(EVERYBODY, days ?? []);
    const next = all.filter((one) => !isOver(one)).slice(0, 1);
    const must = days ? onDays.must.filter((one) => all.includes(one)) : next;
    return { ...onDays, must, may: [...all, ...onDays.may] };
  }

  /** Hours that he offers although something is planned, or leaves out although they are free. */
  function wrongHours({ days, part: [, from, to], ahead }: Plans, slots: AnswerSlot[]) {
    const today = Date.parse(`${dayKeyOfInstant(now, { timeZone })}T00:00+03:00`);
    const wrong: string[] = [];
    for (const day of days) {
      for (let hour = Math.max(from, 9); hour < Math.min(to, 21); hour += 1) {
        if (day < 0 || (day === 0 && hour <= hourNow)) continue;
        const moment = today + day * MS_PER_DAY + hour * MS_PER_HOUR;
        const isOffered = slots.some(
          (slot) => moment >= Date.parse(slot.from) && moment < Date.parse(slot.to),
        );
        const isBusy = ahead.some((one) => isOn(one, day) && (one.hour ?? hour) === hour);
        // Of many slots, he names the first ones.
        const isLeftOut = slots.length >= 20 && moment >= Date.parse(slots.at(-1)?.to ?? '');
        if (isOffered === isBusy && !isLeftOut) wrong.push(`${nameOf('', day)} ${hour}:00`);
      }
    }
    return wrong;
  }

  /** «03-05» */
  const dateOf = (instant: Instant) => dayKeyOfInstant(instant, { timeZone }).slice(5);
  const nameOf = (title: string, day: number) =>
    `${title} ${dateOf(now.getTime() + day * MS_PER_DAY)}`;

  /** What is untrue in his replies to a question about these plans. Null: he hasn't understood. */
  function untrueIn(replies: ChatAssistantEntry[], plans: Plans): string | null {
    const texts = replies.map((one) => (one.type === 'chat_reply' ? one.payload.text : ''));
    const answer = replies.find((one) => one.type === 'answer')?.payload;
    const view = answer && answerView(answer, timeZone);
    if (view) texts.push('head' in view ? view.head : view.text);
    const said = texts.filter(Boolean).join(' ');
    const isNothing = /записей нет|не нашёл|свободен/.test(said);
    if (!answer && !isNothing) return null;

    const named = (records: Planned[]) => records.map(({ title, day }) => nameOf(title, day));
    const events = answer?.events ?? [];
    const shown = events.map(({ title, startsAt }) => `${title} ${startsAt && dateOf(startsAt)}`);
    const wrong = shown.filter((one) => !named(plans.may).includes(one));
    if (wrong.length > 0) return `has ${wrong}`;
    if (answer?.kind === 'FREE_SLOTS') {
      const hours = wrongHours(plans, answer.slots);
      return hours.length > 0 ? `is wrong about ${hours}` : '';
    }
    if (/записей нет/.test(said) && plans.ahead.length > 0) {
      return `«${said}» in spite of ${named(plans.ahead)}`;
    }
    // «Первые 10 записей» leave out only what comes after them.
    const order = named(CALENDAR);
    const end = said.startsWith('Первые') ? order.indexOf(shown.at(-1) ?? '') : order.length;
    const missing = named(plans.must).filter(
      (one) => !shown.includes(one) && order.indexOf(one) < end,
    );
    return missing.length > 0 ? `«${said}» without ${missing}` : '';
  }

  return { plansOf, thing, untrueIn };
}
