import type { AppReminder } from '@/contracts/appReminders';
import type { CalendarEntry } from '@/contracts/calendar';
import type { ChildJoinRequest } from '@/contracts/childJoin';
import type { MemberChangeRequest } from '@/contracts/family';
import type { ServerHints } from '@/contracts/hints';
import { awaitsCheck } from '@/contracts/rules/awaitsCheck';
import { missedDay } from '@/contracts/rules/missedDay';
import type { Instant } from '@/contracts/rules/zonedTime';
import type { GivenPhrase } from '@/data/firstPhrase/given';
import { type HintsRecord, pickTip, unreadNews } from '@/data/hints/rules';
import { affordablePrize, oldestRequest } from '@/data/records/rewardRules';
import { isForLater, reporterOf } from '@/data/records/taskRules';
import { dayKeyOfInstant } from '@/time/wallDate';
import { arrangeBubbles } from '../speech/arrangeBubbles';
import type { Bubble } from '../speech/bubble';
import {
  firstPhraseBubble,
  joinedBubble,
  newsBubble,
  prizeBubble,
  tipBubble,
} from '../speech/offerBubbles';
import { reminderBubble } from '../speech/reminderBubble';
import {
  checkBubble,
  childJoinBubble,
  memberChangeBubble,
  prizeRequestBubble,
} from '../speech/requestBubbles';
import type { TodayData } from '../useTodayData';
import { reminderToSay } from './reminderToSay';

export type Facts = Pick<
  TodayData,
  'member' | 'members' | 'child' | 'isAdult' | 'night' | 'now' | 'timeZone' | 'tasks' | 'overview'
> & {
  clashes: TodayData['model']['clashes'];
  reminders: readonly AppReminder[];
  /** Today's and tomorrow's records. */
  records: readonly CalendarEntry[];
  /** Requests from other adults to this one. */
  changes: readonly MemberChangeRequest[];
  joins: readonly ChildJoinRequest[];
  hints: ServerHints | undefined;
  /** The hints that the member has seen on this phone. Null until they are read. */
  seen: HintsRecord | null;
  dismissed: ReadonlySet<string>;
  /** The phrase that a newcomer gave to Тамиро during the onboarding. */
  firstPhrase: GivenPhrase | null;
  /** Whether the screen has just opened and some data is still loading. */
  isAsking: boolean;
};

/** Everything that Тамиро has to say, the most urgent first. */
export function chooseBubbles(facts: Facts): Bubble[] {
  const { reminders, hints, seen, night, dismissed } = facts;
  const isWanted = (bubble: Bubble | null) => bubble !== null && !dismissed.has(bubble.key);
  const due = reminderToSay(reminders, facts);
  const reminder = due && reminderOf(facts, due.reminder);
  const joined = hints?.joined?.[0];
  const news = seen && unreadNews(hints?.news ?? [], seen.newsSeen);
  const prize = prizeOf(facts);
  // Clashes are shown to adults only: a child can't change when their mother sees the doctor.
  const clash = facts.isAdult && facts.clashes.find(isWanted);
  const phrase = phraseOf(facts);

  const bubbles = arrangeBubbles(clash ? [clash] : [], {
    reminder: due?.isAhead ? reminder : null,
    join: joinOf(facts),
    check: checkOf(facts),
    prize: isWanted(prize) ? prize : null,
    missed: due?.isAhead ? null : reminder,
    phrase: isWanted(phrase) ? phrase : null,
    joined: joined && joinedBubble(joined),
    news: news && newsBubble(news),
    tip: tipOf(facts),
  });
  // While data loads, a question could replace a tip, with its buttons right under the finger.
  if (facts.isAsking) return due?.isAhead ? bubbles.filter(isReminder) : [];
  return night ? bubbles.filter(isUrgent) : bubbles;
}

/** Bubbles that are shown at night, too. All others wait until the morning. */
const isUrgent = (bubble: Bubble) => /^(reminder|clash|first-phrase):/.test(bubble.key);

const isReminder = ({ key }: Bubble) => key.startsWith('reminder:');

const nameOf = ({ members }: Facts, id: string) => members.get(id)?.displayName ?? null;

function reminderOf({ child, tasks = [], now, timeZone }: Facts, reminder: AppReminder) {
  const task = tasks.find(({ id }) => id === reminder.eventId);
  const waits = child !== null && task !== undefined && isForLater(task, now, timeZone);
  return reminderBubble(reminder, now, timeZone, waits);
}

function joinOf(facts: Facts) {
  const [change] = facts.changes;
  const [join] = facts.joins;
  if (!facts.isAdult) return null;
  if (change) return memberChangeBubble(change, nameOf(facts, change.requestedById));
  return join ? childJoinBubble(join) : null;
}

function checkOf({ isAdult, tasks = [], members, now }: Facts) {
  const task = isAdult && tasks.find(awaitsCheck);
  return task
    ? checkBubble(task, reporterOf(task, members)?.displayName ?? null, missedDay(task, now))
    : null;
}

const isToday = (at: Instant, { now, timeZone }: Facts) =>
  dayKeyOfInstant(at, { timeZone }) === dayKeyOfInstant(now, { timeZone });

/** «Записал: «завтра в 18 ёлка»» is news for a day. After that, «завтра» is another one. */
function phraseOf(facts: Facts) {
  const { firstPhrase: phrase } = facts;
  const isOld = phrase?.state === 'filed' && !(phrase.filedAt && isToday(phrase.filedAt, facts));
  return phrase && !isOld ? firstPhraseBubble(phrase) : null;
}

function prizeOf(facts: Facts) {
  const { overview, isAdult, child, seen } = facts;
  if (!overview) return null;
  if (isAdult) {
    const request = oldestRequest(overview.requests);
    return request && prizeRequestBubble(request, nameOf(facts, request.memberId));
  }
  if (!child || !seen) return null;
  // Otherwise a child who was told «Не сейчас» would be invited to ask again at once.
  const hasAskedToday = seen.prizeAskedAt !== null && isToday(seen.prizeAskedAt, facts);
  const prize = hasAskedToday ? null : affordablePrize(overview, child.id);
  return prize && prizeBubble(prize);
}

function tipOf({ member, members, isAdult, hints, seen, now }: Facts) {
  const tip =
    member &&
    seen &&
    pickTip(seen, {
      // Until the facts have loaded, the tip on voice messages counts as known.
      voiceUsed: hints?.facts.voiceUsed ?? true,
      telegramBound: member.messengerUserId !== null,
      adult: isAdult,
      familySize: Math.max(1, members.size),
      now: now.getTime(),
    });
  return tip && tipBubble(tip);
}
