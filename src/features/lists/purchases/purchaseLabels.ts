/*
 * Builds the captions that tell who added a purchase and when, and which record it belongs to.
 * Both depend on a time zone, since the same moment can fall on different days.
 */
import type { Purchase, PurchaseRecordRef } from '@/contracts/lists';
import { knownTimezone } from '@/contracts/rules/timezone';
import { getZonedParts } from '@/contracts/rules/zonedTime';
import { numericDateLabel, relativeDayLabel } from '@/time/labels';

/** «Мама · добавлено вчера» */
export function purchaseAddedLabel(
  { createdAt }: Pick<Purchase, 'createdAt'>,
  author: string | undefined,
  now: Date,
  timeZone: string,
): string {
  const day = relativeDayLabel(createdAt, now, timeZone);
  return author ? `${author} · добавлено ${day}` : `Покупка добавлена ${day}`;
}

/** «к записи «Поход» · 14.03»: the day in the record's own time zone. */
export function purchaseForRecordLabel({
  title,
  startsAt,
  timezone,
}: Pick<PurchaseRecordRef, 'title' | 'startsAt' | 'timezone'>): string {
  // A record without a start has no day to show, so the label ends with its title.
  if (!startsAt) return `к записи «${title}»`;
  return `к записи «${title}» · ${numericDateLabel(getZonedParts(startsAt, knownTimezone(timezone)))}`;
}
