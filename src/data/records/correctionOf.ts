import type { CalendarEntry, CreateEventRequest, EventPatch } from '@/contracts/calendar';
import { holds } from '../cache/sendOnce';

const UNSET = { allDay: false, rewardStars: null, needsCheck: false };

/** The patch that turns the stored record into the wanted one. Null if it is the same already. */
export function correctionOf(stored: CalendarEntry, wanted: CreateEventRequest): EventPatch | null {
  const { title, startsAt, visibility = 'FAMILY', reminderOffsetsMin } = wanted;
  const { rewardStars = null, needsCheck = false } = wanted;
  const held = { ...UNSET, ...stored };
  const reward = { rewardStars, needsCheck };
  const patch: EventPatch = {
    title,
    startsAt,
    endsAt: wanted.endsAt ?? null,
    allDay: wanted.allDay ?? false,
    location: wanted.location ?? null,
    description: wanted.description ?? null,
    participantIds: wanted.participantIds ?? [],
    visibility,
    ...(reminderOffsetsMin && { reminderOffsetsMin }),
    // Children may not set a reward, not even to none.
    ...(!holds(held, reward) && reward),
  };
  return holds(held, patch) ? null : patch;
}
