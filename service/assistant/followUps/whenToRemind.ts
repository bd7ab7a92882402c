import type { EditOfferCandidate } from '@/contracts/chat/editOffers';
import type { ReminderValue } from '@/contracts/reminders';
import { parseReminderOffsetsMin } from '@/contracts/rules/reminderPhrase';
import { undoMomentOf } from '@/contracts/rules/undoWindow';
import { MS_PER_HOUR, toMs } from '@/contracts/rules/zonedTime';
import { reminderMoment } from '@/time/reminderMoment';
import { isReminded } from '../../records/reminders';
import type { Service } from '../../store/service';
import { remind } from '../cards/proposals';
import { offerNamedIn, recordNamedIn } from '../edits/editExisting';
import { isMoment } from '../edits/moving';
import { applyAtOnce } from '../edits/offers';
import { type Heard, saying, whenIn } from '../words/heard';
import { type Reply, sayText } from '../words/reply';

/** «Напомни про стоматолога», «добавь напоминание к стоматологу» */
const ABOUT =
  /^(?:напомни(?:те)?(?:\s(?:мне|нам))?|(?:добавь|измени|поменяй)(?:те)?\sнапоминание)\s((?:про|об?|на|ко?|у)\s.+?)[.!]*$/is;

/** «Напомни про стоматолога» tells which record, but not when. */
export function askWhenToRemind(service: Service, heard: Heard): Reply | null {
  const [, about] = ABOUT.exec(heard.text) ?? [];
  if (!about || whenIn(about, heard)) return null;
  const whole = saying(`напоминай ${about} за час`, heard);
  const row = service.store.events.get(recordNamedIn(service, whole, 'REMINDER')?.eventId ?? '');
  const start = row && undoMomentOf(row.startsAt, !row.allDay, row.timezone);
  // Of what is overdue, or only reminds others, a reminder would never come.
  if (!start || start <= heard.now || !isReminded(service, heard.me, row)) return null;
  const question = `Когда напомнить про «${row.title}»? Например: «за час» или «в 8:00».`;
  return { ...sayText(heard.messageId, question), memo: { toRemind: about } };
}

/**
 * «За час» or «в 8:00», said to that question. «Завтра», or «вечером» about something in the
 * morning, becomes a task with that time.
 */
export function remindThen(service: Service, heard: Heard, about: string): Reply | null {
  const when = heard.text
    .replace(/^\d{1,2}(?::\d\d)?$/, 'в $&')
    .replace(/^(?:полчаса|час)$/i, 'за $&');
  const wished = parseReminderOffsetsMin(when);
  const whole = saying(`напоминай ${about} ${when}`, heard);
  const offer = wished && offerNamedIn(service, whole, 'REMINDER');
  const isInTime = wished && offer?.candidates.every((one) => comes(wished, one, heard));
  if (isMoment(when, heard) && !isInTime) {
    return remind(service, saying(`напомни ${about} ${when}`, heard));
  }
  return offer ? applyAtOnce(service, heard, offer) : null;
}

/** Whether all these reminders still come, and before the record starts. */
function comes(wished: ReminderValue[], one: EditOfferCandidate, { now, timeZone, me }: Heard) {
  const { startsAt, hasExplicitTime, kind } = one;
  if (!startsAt) return false;
  // A trip starts in the morning, while a task can be done all day.
  const hours = hasExplicitTime ? 0 : kind === 'TASK' ? 24 : 12;
  const start = toMs(startsAt) + hours * MS_PER_HOUR;
  const record = { startsAt, allDay: !hasExplicitTime, timezone: timeZone };
  return wished.every((value) => {
    const moment = reminderMoment(value, record, me.profile);
    return moment !== null && moment > now && moment.getTime() < start;
  });
}
