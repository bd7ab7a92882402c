import { shortZoneName } from '@/contracts/rules/formats';
import { isValidTimezone } from '@/contracts/rules/timezone';
import type { Instant } from '@/contracts/rules/zonedTime';

/** «UTC+3», «UTC». Empty for a zone that this phone doesn't know. */
export function timezoneOffsetLabel(zone: string, now: Instant): string {
  if (!isValidTimezone(zone)) return '';
  const label = shortZoneName(now, zone).replace('GMT', 'UTC');
  return label === 'UTC+0' ? 'UTC' : label;
}
