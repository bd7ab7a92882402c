/*
 * Answers a member's download request with a zip of their own data in three forms: a readable
 * page, raw JSON and an iCalendar file. The endpoint finds the member by their session, has their
 * data collected and checked against the contract, and builds the three files from that one
 * checked object, so they describe the same moment. The helpers above it only turn this object
 * into text and touch no store.
 */
import type { Hono } from 'hono';
import { html } from 'hono/html';
import { type PersonalDataExport, personalDataExportSchema } from '@/contracts/dataExport';
import { EXPORT_ARCHIVE_FILES, exportArchiveName } from '@/contracts/exportArchive';
import { formatDateTime } from '@/contracts/rules/formats';
import { dayKeyOfInstant } from '@/time/wallDate';
import { readSession } from '../members/sessions';
import type { Service } from '../store/service';
import { personalData } from './personalData';
import { zip } from './zip';

/**
 * The `html` tag escapes the interpolated titles, names and notes, while the nested `html` items
 * go in as markup. A record without a start shows its title alone.
 */
const readable = ({ profile, family, records, notes }: PersonalDataExport) =>
  String(html`<!doctype html>
    <html lang="ru">
      <meta charset="utf-8" />
      <title>Мои данные</title>
      <h1>${profile.displayName}, семья «${family.name}»</h1>
      <h2>Записи</h2>
      <ul>
        ${records.map(
          ({ title, startsAt, timezone }) =>
            html`<li>${title}${startsAt ? ` · ${formatDateTime(startsAt, timezone, true)}` : ''}</li>`,
        )}
      </ul>
      <h2>Заметки</h2>
      <ul>
        ${notes.map(({ text }) => html`<li>${text}</li>`)}
      </ul>
    </html>`);

/**
 * Leaves the compact UTC form that calendars read: 2025-03-04T09:30:00.000Z becomes
 * 20250304T093000Z.
 */
const icsTime = (instant: string) => instant.replace(/[-:]|\.\d+/g, '');
/**
 * The signs are escaped before the line breaks: the other way round, the backslash of each new
 * `\n` would be doubled.
 */
const icsText = (text: string) =>
  text.replace(/[\\;,]/g, (sign) => `\\${sign}`).replace(/\r?\n/g, '\\n');

/** An all-day record has a date: with a moment, other calendars would show it at midnight. */
const icsMoment = (
  name: 'DTSTART' | 'DTEND',
  instant: string,
  { allDay, timezone: timeZone }: PersonalDataExport['records'][number],
) =>
  allDay
    ? `${name};VALUE=DATE:${dayKeyOfInstant(instant, { timeZone }).replaceAll('-', '')}`
    : `${name}:${icsTime(instant)}`;

function calendarFile({ records, exportedAt }: PersonalDataExport) {
  // Records without a start, and cancelled ones, yield no event. `index` counts them too, so the
  // UIDs are unique within the file but may have gaps.
  const events = records.flatMap((record, index) => {
    const { title, startsAt, endsAt, status } = record;
    if (!startsAt || status === 'CANCELLED') return [];
    return [
      'BEGIN:VEVENT',
      `UID:${index}@tamiro`,
      `DTSTAMP:${icsTime(exportedAt)}`,
      icsMoment('DTSTART', startsAt, record),
      ...(endsAt ? [icsMoment('DTEND', endsAt, record)] : []),
      `SUMMARY:${icsText(title)}`,
      'END:VEVENT',
    ];
  });
  const head = ['BEGIN:VCALENDAR', 'VERSION:2.0', 'PRODID:-//Tamiro//RU'];
  // iCalendar lines end with CRLF, and the empty last item gives the final line its own.
  return [...head, ...events, 'END:VCALENDAR', ''].join('\r\n');
}

export function dataExportEndpoint(service: Service, app: Hono) {
  app.get('/families/members/self/export/archive', (c) => {
    const { me } = readSession(service, c.req.header('Authorization'));
    const data = personalDataExportSchema.parse(personalData(service, me));
    const archive = zip({
      [EXPORT_ARCHIVE_FILES.readable]: readable(data),
      [EXPORT_ARCHIVE_FILES.data]: JSON.stringify(data, null, 2),
      [EXPORT_ARCHIVE_FILES.calendar]: calendarFile(data),
    });
    return c.body(new Uint8Array(archive), 200, {
      'Content-Type': 'application/zip',
      'Content-Disposition': `attachment; filename="${exportArchiveName(service.now())}"`,
    });
  });
}
