import type { Page } from '@playwright/test';
import { DEMO_FAMILY_CODE } from '../../service/demoFamily';
import { conversationOf } from '../../service/testing/conversation';
import type { OutboxItem } from '../../src/data/offline/outbox';
import type { FamilyService } from '../familyService';
import { keepSession } from '../house';
import { happen } from '../shell/happen';

export const input = (page: Page) => page.getByRole('textbox', { name: 'Сообщение для Тамиро' });

export const inList = (page: Page, text: string | RegExp) =>
  page.getByTestId('chat-list').getByText(text, { exact: true });

export async function write(page: Page, text: string) {
  await input(page).fill(text);
  await input(page).press('Enter');
}

/** Бабушка Вера, who has just joined and never talked to Тамиро. Gives her side of the chat. */
export async function signInNewcomer(page: Page, service: FamilyService) {
  const body = { code: DEMO_FAMILY_CODE, displayName: 'Бабушка Вера', consentGranted: true };
  const { token } = (await service.client.send('POST /auth/join', { body })).body;
  await keepSession(page, token);
  const talk = conversationOf(service.client, token);
  const said = async () =>
    (await talk.history()).flatMap((entry) =>
      entry.kind === 'user' ? [entry.text || entry.inputType] : [],
    );
  return { ...talk, said };
}

export type Newcomer = Awaited<ReturnType<typeof signInNewcomer>>;

/** Leaves messages on the disk, as an earlier run of the app would have. */
export async function leaveInOutbox(page: Page, member: Newcomer, left: Partial<OutboxItem>[]) {
  const memberId = (await member.call('GET /auth/me')).member.id;
  const items = left.map((item, at) => ({
    kind: 'text',
    externalId: `app-${String(at).repeat(16)}`,
    createdAt: Date.now() + at,
    ...item,
  }));
  await page.evaluate(
    (file) => localStorage.setItem('tamiro.file:file:///documents/offline/chat-outbox.json', file),
    JSON.stringify({ v: 1, memberId, items }),
  );
}

export const shareText = (page: Page, text: string) => happen(page, 'shared-content', { text });

export async function sharePhoto(page: Page) {
  const path = `data:image/png;base64,${(await page.screenshot()).toString('base64')}`;
  const files = [{ path, mimeType: 'image/png', fileName: 'notice.png' }];
  await happen(page, 'shared-content', { files });
}
