import { shortZoneName } from '@/contracts/rules/formats';
import { isValidTimezone } from '@/contracts/rules/timezone';
import type { Instant } from '@/contracts/rules/zonedTime';

/** «UTC+3», «UTC», or nothing for a zone that this phone has never heard of. */
export function timezoneOffsetLabel(zone: string, now: Instant): string {
  if (!isValidTimezone(zone)) return '';
  const label = shortZoneName(now, zone).replace('GMT', 'UTC');
  return label === 'UTC+0' ? 'UTC' : label;
}
