import type { CalendarEntry, CreateRepeat, EventPatch } from '@/contracts/calendar';
import { DEFAULT_REWARD_STARS } from '@/contracts/constants';
import type { FamilyMember } from '@/contracts/members';
import { normalizeWeekdays } from '@/contracts/rules/repeats';
import type { RewardValue } from '@/time/recordForm/draft';

type Rewarded = Pick<CalendarEntry, 'rewardStars' | 'needsCheck'>;
type Person = Pick<FamilyMember, 'role'>;

export const DEFAULT_REWARD: RewardValue = { stars: DEFAULT_REWARD_STARS, needsCheck: true };
export const NO_REWARD: RewardValue = { stars: null, needsCheck: true };

/** A child's new task gets a star by default only if the family already uses stars. */
export const defaultReward = (started: boolean | undefined): RewardValue =>
  started ? DEFAULT_REWARD : NO_REWARD;

/** Only adults can offer stars, and only for tasks of children. */
export const rewardAvailable = (
  author: Person | null | undefined,
  participantIds: readonly string[],
  members: ReadonlyMap<string, Person>,
): boolean =>
  author?.role === 'ADULT' && participantIds.some((id) => members.get(id)?.role === 'CHILD');

export const rewardOf = ({ rewardStars, needsCheck }: Rewarded): RewardValue => ({
  stars: rewardStars ?? null,
  needsCheck: needsCheck ?? true,
});

/** The stars in an edit. A task that is no longer a child's loses them. */
export function rewardPatch(
  record: Rewarded,
  { stars, needsCheck }: RewardValue,
  { adult, available }: { adult: boolean; available: boolean },
): Pick<EventPatch, 'rewardStars' | 'needsCheck'> {
  if (!adult) return {};
  const stored = rewardOf(record);
  if (!available || stars === null) return stored.stars === null ? {} : { rewardStars: null };
  const isSame = stars === stored.stars && needsCheck === stored.needsCheck;
  return isSame ? {} : { rewardStars: stars, needsCheck };
}

/** The change of a task's repeat, which has no end date. Null stops it, undefined is no change. */
export function taskRepeatChange(
  current: Pick<CreateRepeat, 'weekdays'> | null,
  chosen: readonly number[] | null,
): CreateRepeat | null | undefined {
  if (!chosen) return current ? null : undefined;
  const weekdays = normalizeWeekdays(chosen);
  const isSame = current && normalizeWeekdays(current.weekdays).join() === weekdays.join();
  return isSame ? undefined : { weekdays, endsOn: null };
}
