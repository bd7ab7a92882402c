import { EVENING, MORNING, type TimeMatch } from './words';

// Hours up to six, said without a part of the day, are meant for the afternoon.
const SMALL_HOUR = 6;

// Up to which hour something is meant for the evening: children's concerts begin at ten. It counts in
// a phrase about one thing alone, and not in one about what to buy for dinner.
const IN_EVENING = (
  [
    ['ужин|сериал|лечь|спать|отбой|бар|вечеринка', 11],
    ['кино', 9],
    ['концерт|спектакль|театр|баня', 8],
  ] as const
).map(([words, lastHour]) => ({
  words: new RegExp(
    `^[^,;.]*(?<![а-я]|(?:на|к|для|до|после|перед)\\s)(?:${words})(?![а-я])[^,;.]*$`,
  ),
  lastHour,
}));
const IN_MORNING =
  /(?<![а-я])(?:встать|вставать|встаем|подъем|проснуться|разбудить|будильник|завтрак|рассвет)(?![а-я])/;

const DAYPART_BEFORE = new RegExp(`(?<![а-я])(${MORNING}|днем|${EVENING})\\s+(?:в\\s+)?$`);
const DAYPART_AFTER = new RegExp(
  `^\\s+(утра|дня|вечера|${MORNING}|днем|${EVENING})(?![а-я]|\\s+рожден)`,
);

/** «ужин в 7» and «ужин в 7:30» are in the evening. */
export function hourOfDeed(hour: number, norm: string): number {
  if (hour <= SMALL_HOUR || hour > 11) return hour;
  const isEvening = IN_EVENING.some(({ words, lastHour }) => hour <= lastHour && words.test(norm));
  return isEvening ? hour + 12 : hour;
}

/** «в 3» is in the afternoon, «встать в 5» in the morning. */
function meantHour(hour: number, norm: string): number {
  if (hour === 0 || IN_MORNING.test(norm)) return hour;
  return hourOfDeed(spokenHour(hour), norm);
}

/** «вечером в 7», «встать в половине шестого»: what stands beside a time says which half of the day. */
export function meantTime(match: RegExpExecArray, hour: number, minute = 0): TimeMatch {
  const { 0: text, input } = match;
  const meant = meantHour(hour, input);
  const mayBeEvening = meant > SMALL_HOUR && meant < 12 && !IN_MORNING.test(input);
  return withDaypart(match, hour, minute) ?? { hour: meant, minute, text, mayBeEvening };
}

export function spokenHour(hour: number, daypart?: string): number {
  if (daypart === 'дня' || daypart === 'вечера') return hour < 12 ? hour + 12 : hour;
  if (daypart) return hour === 12 ? 0 : hour;
  return hour <= SMALL_HOUR ? hour + 12 : hour;
}

/** «вечером в 7», «в 7:30 вечера»: a part of the day right beside the digits says which seven. */
export function withDaypart(match: RegExpExecArray, hour: number, minute = 0): TimeMatch | null {
  const { 0: digits, index, input } = match;
  const after = DAYPART_AFTER.exec(input.slice(index + digits.length));
  const said = after ?? DAYPART_BEFORE.exec(input.slice(0, index));
  if (!said || hour > 23) return null;
  const [beside, word = ''] = said;
  // «днём в 11» is still before noon.
  const lastLateHour = word.includes('вечер') ? 11 : word.startsWith('дн') ? SMALL_HOUR : 0;
  const isLater = hour >= 1 && hour <= lastLateHour;
  return {
    hour: isLater ? hour + 12 : hour,
    minute,
    text: after ? digits + beside : beside + digits,
  };
}
