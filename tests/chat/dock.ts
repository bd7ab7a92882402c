/*
 * Helpers that act on a room's page and API: they find text in its list, read back what the
 * service has stored, put unsent messages into the browser's storage and raise shared-content
 * events. leaveInOutbox needs the page to be on the app's origin already, because localStorage
 * belongs to an origin.
 */
import type { OutboxItem } from '../../src/data/offline/outbox';
import { drawNotice } from '../capture/devices';
import { MONDAY } from '../people';
import { happen } from '../shell/happen';
import type { Room } from './room';

export const YESTERDAY = Date.parse(MONDAY) - 86_400_000;

export const inList = ({ list }: Room, text: string | RegExp) =>
  list.getByText(text, { exact: true });

/** The member's messages that the service has stored, oldest first. */
export const saidIn = async ({ api }: Room) =>
  (await api.history()).flatMap((entry) =>
    entry.kind === 'user' ? [entry.text || entry.inputType] : [],
  );

/** Persists unsent messages, as an earlier run of the app would have. */
export async function leaveInOutbox({ page, api }: Room, left: Partial<OutboxItem>[]) {
  const memberId = (await api.call('GET /auth/me')).member.id;
  // The spread comes last, so a test can override any default. The index keeps ids and times
  // distinct and in order: the third item gets sixteen 2s in its id and MONDAY plus 2 ms.
  const items = left.map((item, at) => ({
    kind: 'text',
    externalId: `app-${String(at).repeat(16)}`,
    createdAt: Date.parse(MONDAY) + at,
    ...item,
  }));
  await page.evaluate(
    (file) => localStorage.setItem('tamiro.file:file:///documents/offline/chat-outbox.json', file),
    JSON.stringify({ v: 1, memberId, items }),
  );
}

export const shareText = ({ page }: Room, text: string) => happen(page, 'shared-content', { text });

export async function sharePhoto({ page }: Room) {
  const contentUri = await drawNotice(page, 1800, 2400);
  const files = [{ contentUri, mimeType: 'image/png', fileName: 'notice.png' }];
  await happen(page, 'shared-content', { files });
}
