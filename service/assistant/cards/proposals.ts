import type { CardPayload, CardRecord } from '@/contracts/chat/cards';
import { MAX_MESSAGE_RECORDS } from '@/contracts/chat/constants';
import { soundsLikeTask } from '@/contracts/rules/phrase/language/title';
import { wholeWords, wordsOf } from '@/contracts/rules/phrase/language/words';
import { isListOfPlans } from '@/contracts/rules/phrase/lines';
import { withoutOldTime } from '@/contracts/rules/phrase/recordNews';
import { isAboutSecret } from '@/contracts/rules/phrase/secret/isAboutSecret';
import { reminderFirst } from '@/contracts/rules/phrase/when/askedReminder';
import type { Service } from '../../store/service';
import { answer } from '../answers/answer';
import { cardOrQuestion, quoteKindOf, withUsualEnd } from '../drafts/drafts';
import { readHalf } from '../drafts/halfRead';
import { isNotPlanned, withoutSpeaker } from '../drafts/notPlanned';
import { partsOf } from '../drafts/parts';
import {
  asksToWrite,
  asParticipants,
  assignedIn,
  DAY_UNKNOWN,
  readRecord,
} from '../drafts/readRecord';
import { asTimetable, onSameDay } from '../drafts/timetable';
import { stillOpen } from '../edits/candidates';
import { calledIn, type Heard, membersIn, saying, whenIn } from '../words/heard';
import { splitPrivacy } from '../words/remarks';
import { type Reply, sayText } from '../words/reply';
import { saveAtOnce } from './saveAtOnce';

function cardOf(service: Service, heard: Heard, records: CardRecord[]): CardPayload {
  const { me, messageId, timeZone } = heard;
  const sourceQuoteKind = quoteKindOf(service, heard);
  return {
    messageId,
    records: records.map((record) => ({ ...record, sourceQuoteKind })),
    timezone: timeZone,
    reminderOffsetsMin: me.profile.defaultReminderOffsetsMin,
    visibility: me.profile.defaultRecordVisibility,
    dayReminderMinute: me.profile.dayReminderMinute,
  };
}

/** «На бассейне сегодня было весело» names a day, but isn't a plan. */
const IS_OVER = wholeWords(
  'был[аио]?|прош(?:ел|ла|ло|ли)|понравил(?:ся|ась|ось|ись)|отмен(?:или|ил(?:ся|ась|ось|ись))|перенесли',
);
const NO_PLAN =
  'Записывать не стал: похоже, это не план. Если всё-таки нужно, начни со слова «Запиши».';
const WANTS_RECORD = /^(?:встреча|запись|задача)/;

/** «стоматолог завтра в 10» becomes a card. After «запиши стоматолога» the assistant asks when. */
export function propose(service: Service, message: Heard): Reply | null {
  const { said, isPrivate } = splitPrivacy(message);
  // «Врач в четверг, а не в среду», if there is no record to correct.
  const heard = saying(withoutOldTime(said.text), said);
  const { text, norm } = heard;
  // «Врач завтра, мама не знает»: what is hidden is planned.
  if (!isPrivate && IS_OVER.test(norm) && !asksToWrite(text)) {
    return whenIn(text, heard) && sayText(heard.messageId, NO_PLAN);
  }
  const isList = isListOfPlans(text, { ...heard, members: calledIn(heard) });
  const isPlan =
    asksToWrite(text) ||
    WANTS_RECORD.test(norm) ||
    membersIn(heard).isInstruction ||
    assignedIn(text, heard) ||
    (soundsLikeTask(text) && wordsOf(text).length > 1) ||
    DAY_UNKNOWN.test(text) ||
    whenIn(text, heard) ||
    readHalf(text, heard) ||
    isList;
  if (!isPlan) return null;
  // «Завтра в сад не идём», and on the next line «в среду врач в 10»
  const isTalk = !isPrivate && isNotPlanned(heard) && !isList;
  if (isTalk) return sayText(heard.messageId, NO_PLAN);
  const records = partsOf(withoutSpeaker(text, heard), heard)
    .slice(0, MAX_MESSAGE_RECORDS)
    .map((part, index) => readRecord(heard, part, index));
  const whole = asTimetable(onSameDay(records, heard), heard)
    .map((record) => withUsualEnd(record, heard.timeZone))
    .map((record) => (isPrivate ? { ...record, visibility: 'PRIVATE' as const } : record));
  return cardOrQuestion(service, heard.me, cardOf(service, heard, whole));
}

const REMIND =
  /^(?:напомн(?:и|ить)|напоминай)(?:те)?(?:\s+(?:мне|нам))?[\s,]+(?:что(?:бы)?\s+)?(.+)$/is;
const WAKE = /^разбуди(?:те)?\s.+$/is;
const ASKS = /^(?:когда|где|во сколько|какой|какая|какие|код|пароль|номер|телефон)\s/i;

/** The titles of what only the author can see in the calendar and on the lists. */
const secretsOf = (service: Service, heard: Heard): string[] =>
  stillOpen(service, heard, ['EVENT', 'TASK', 'PURCHASE'])
    .filter(({ eventId }) => {
      const { events, purchases } = service.store;
      return (events.get(eventId) ?? purchases.get(eventId))?.visibility === 'PRIVATE';
    })
    .map(({ title }) => title);

/** «напомни позвонить бабушке завтра в 10» is clear enough to be saved at once. */
export function remind(service: Service, heard: Heard): Reply | null {
  const [, wish = WAKE.exec(heard.text)?.[0]] = REMIND.exec(heard.text) ?? [];
  if (!wish) return null;
  // «Напомни, когда утренник» is a question, and «напомни телефон зарядить» isn't.
  const told = ASKS.test(wish) ? answer(service, saying(wish, heard)) : null;
  if (told) return told;
  const { rest, reminders } = reminderFirst(wish);
  const { named, doing } = membersIn(heard);
  const record: CardRecord = {
    ...readRecord(heard, rest, 0),
    // «Напомни Лёве» is a task for him, «напомни мне» only for the author.
    ...(named.length > 0 && asParticipants(doing)),
    recordType: 'TASK',
    reminderOffsetsMin: reminders,
  };
  const isForOther = doing.some(({ id }) => id !== heard.me.id);
  if (!isForOther && isAboutSecret(record.title, secretsOf(service, heard))) {
    record.visibility = 'PRIVATE';
  }
  const card = cardOf(service, heard, [record]);
  return saveAtOnce(service, heard.me, cardOrQuestion(service, heard.me, card));
}
