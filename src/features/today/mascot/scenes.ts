import type { CalendarEntry } from '@/contracts/calendar';
import { endOrHourLater } from '@/contracts/rules/clash';
import { getZonedParts, type Instant, MS_PER_MINUTE, toMs } from '@/contracts/rules/zonedTime';
import type { MascotMood, MascotPose } from '@/ui/mascot';

/** Тамиро's situation in the day. The last four are calm. */
export type Scene =
  'question' | 'night' | 'hurry' | 'busy' | 'done' | 'morning' | 'evening' | 'free' | 'day';

export const SCENE_LOOK: Record<Scene, { mood: MascotMood; pose: MascotPose }> = {
  question: { mood: 'thinking', pose: 'stand' },
  night: { mood: 'sleeping', pose: 'sit' },
  hurry: { mood: 'idle', pose: 'walk' },
  busy: { mood: 'writing', pose: 'stand' },
  done: { mood: 'happy', pose: 'stand' },
  morning: { mood: 'idle', pose: 'stand' },
  evening: { mood: 'idle', pose: 'stand' },
  free: { mood: 'idle', pose: 'stand' },
  day: { mood: 'idle', pose: 'stand' },
};

const CALM: readonly Scene[] = ['morning', 'evening', 'free', 'day'];
/** These replace any other scene at once. */
const INTERRUPTING: readonly Scene[] = ['question', 'done', 'hurry', 'night'];

const HURRY_MS = 45 * MS_PER_MINUTE;
const FREE_GAP_MS = 120 * MS_PER_MINUTE;
const MORNING_UNTIL_HOUR = 10;
const EVENING_FROM_HOUR = 20;
const HOLD_MS = MS_PER_MINUTE;

export const isCalmScene = (scene: Scene) => CALM.includes(scene);

type Life = {
  now: Instant;
  timeZone: string;
  /** The member whose day it is. */
  selfId: string | null;
  night: boolean;
  /** Records with a time that aren't over yet, by start. */
  upcomingToday: readonly CalendarEntry[];
  /** Whether he has something to say. */
  asking: boolean;
  /** The tasks of the day. */
  progress: { done: number; total: number };
};

export function lifeScene(life: Life): Scene {
  const { timeZone, night, upcomingToday, progress } = life;
  if (life.asking) return 'question';
  if (night && upcomingToday.length === 0) return 'night';

  const now = toMs(life.now);
  const events = upcomingToday.filter(({ recordType }) => recordType === 'EVENT');
  const own = events.filter(
    ({ participantIds }) => life.selfId !== null && participantIds.includes(life.selfId),
  );
  // All upcoming events are checked before the current one: being late is worse than leaving early.
  if (own.some((event) => startOf(event) > now && startOf(event) - now <= HURRY_MS)) return 'hurry';
  if (own.some((event) => startOf(event) <= now && endOf(event) > now)) return 'busy';
  if (progress.total > 0 && progress.done >= progress.total && events.length === 0) return 'done';

  const { hour } = getZonedParts(now, timeZone);
  if (!night && hour < MORNING_UNTIL_HOUR) return 'morning';
  if (hour >= EVENING_FROM_HOUR && upcomingToday.length === 0) return 'evening';
  const next = upcomingToday.find((entry) => startOf(entry) > now);
  return !next || startOf(next) - now > FREE_GAP_MS ? 'free' : 'day';
}

const startOf = ({ startsAt }: CalendarEntry) =>
  startsAt === null ? Number.POSITIVE_INFINITY : toMs(startsAt);

const endOf = (entry: CalendarEntry) =>
  endOrHourLater(startOf(entry), entry.endsAt === null ? null : toMs(entry.endsAt));

export type HeldScene = Readonly<{ scene: Scene; since: number }>;

/** Keeps a scene for at least a minute, so that he doesn't change with every event of the day. */
export function holdScene(held: HeldScene | null, scene: Scene, now: number): HeldScene {
  if (!held) return { scene, since: now };
  if (held.scene === scene) return held;
  const isOver = INTERRUPTING.includes(scene) || now - held.since >= HOLD_MS;
  return isOver ? { scene, since: now } : held;
}
