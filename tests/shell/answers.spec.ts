/*
 * Checks that the app copes with responses from older and newer versions of the service. `alter`
 * takes a real response, lets a callback edit the JSON in place, and passes the result to the
 * page. It has to be set up before the page is opened, and real data is prepared through the test
 * service. The tests then look for defaults, readable entries and working buttons in place of what
 * was removed or isn't known.
 */
import type { Page } from '@playwright/test';
import type { GivenEntry } from '../../service/testing/givenChat';
import { TEST_SERVICE_URL } from '../../tools/commands/builtApp';
import type { FamilyService } from '../familyService';
import { expect, test } from '../fixtures';
import { linkAnna } from '../settings/settings';

test.use({ reducedMotion: 'reduce' });

// The chat may have a pending request when a scenario ends.
test.afterEach(({ page }) => page.unrouteAll({ behavior: 'ignoreErrors' }));

type Fields = Record<string, unknown>;

/** Changes a response to what another version of the service would send. */
const alter = (
  page: Page,
  { url }: FamilyService,
  address: string,
  change: (answer: never) => void,
) =>
  page.route(`${TEST_SERVICE_URL}${address}`, async (route) => {
    // The app calls the fixed test address, so the request is forwarded to the service of this
    // test.
    const response = await route.fetch({
      url: route.request().url().replace(TEST_SERVICE_URL, url),
    });
    const answer = await response.json();
    // The callback's parameter is `never`, so each caller can declare just the part of the
    // response that it edits.
    change(answer as never);
    await route.fulfill({ response, json: answer });
  });

test('with an older service, missing settings have their default values', async ({
  signedInPage: page,
  service,
}) => {
  await alter(page, service, '/auth/me', ({ member }: { member: Fields }) => {
    delete member.defaultReminderOffsetsMin;
    delete member.dayReminderMinute;
    delete member.timezone;
    // Sent only under its older name, `notifyTelegram`.
    delete member.notifyMessenger;
  });
  // Telegram has to be linked, so that the older field for messenger notifications has something
  // to show.
  await linkAnna(service);
  await page.goto('/settings/notifications');
  await expect(page.getByText('Для твоих записей: за день')).toBeVisible();
  await expect(page.getByText('Напомню в 9:00')).toBeVisible();
  await expect(page.getByText('Напоминания дублируются в Telegram')).toBeVisible();
  await page.goto('/profile');
  await expect(page.getByText('Москва, UTC+3')).toBeVisible();
});

test('requests of a kind that only a newer app knows are left out', async ({
  signedInPage: page,
  service,
}) => {
  await alter(page, service, '/auth/me', ({ member }: { member: Fields }) => {
    delete member.defaultRecordVisibility;
  });
  type Requests = Record<'incoming' | 'outgoing', Fields[]>;
  await alter(page, service, '/families/member-requests', ({ incoming, outgoing }: Requests) => {
    const createdAt = new Date().toISOString();
    const [memberId, requestedById] = ['demo-anna', 'demo-konstantin'];
    // Both kinds are added for the same two people and differ only in `kind`, so the text expected
    // below can come only from `REMOVE`.
    for (const kind of ['MAKE_GUEST', 'REMOVE']) {
      incoming.push({ id: `in ${kind}`, kind, memberId, requestedById, createdAt });
    }
    // The roles are swapped: here Анна is the one who asks. The member's page must still offer the
    // removal, as if this request weren't there.
    const asked = { memberId: requestedById, requestedById: memberId, createdAt };
    outgoing.push({ id: 'out', kind: 'MAKE_GUEST', ...asked });
  });
  await page.goto('/family');
  await expect(page.getByText('просит убрать тебя из семьи')).toBeVisible();
  await page.goto('/member/demo-konstantin');
  await expect(page.getByText('Убрать из семьи')).toBeVisible();
});

/**
 * 90,000,000 ms is 25 hours, so the event is still ahead while the test runs.
 */
const tomorrow = new Date(Date.now() + 90_000_000).toISOString();
const card = (title: string): GivenEntry => ({
  type: 'card',
  payload: {
    timezone: 'Europe/Moscow',
    reminderOffsetsMin: [],
    records: [
      {
        recordIndex: 0,
        recordType: 'EVENT',
        title,
        startsAt: tomorrow,
        hasExplicitTime: true,
        location: null,
        participants: [],
      },
    ],
  },
});

test('chat entries of older and newer services can be read and answered', async ({
  signedInPage: page,
  service,
}) => {
  // The chat is cleared first, so the indexes used below match this order: card, answer, card.
  await service.giveChat({
    clear: true,
    entries: [
      card('Стоматолог'),
      {
        type: 'answer',
        payload: { kind: 'NOTE_SEARCH', timezone: 'Europe/Moscow', events: [], slots: [] },
      },
      card('Поход'),
    ],
  });
  type Chat = { entries: { payload: Fields & { records: Fields[] } }[] };
  await alter(page, service, '/chat/messages', ({ entries }: Chat) => {
    delete entries[0]?.payload.records[0]?.similarEvents;
    delete entries[1]?.payload.notes;
    // No such time zone exists, and `Intl` throws a `RangeError` for an unknown one. The card must
    // survive that.
    Object.assign(entries[2]?.payload ?? {}, { timezone: 'Europe/Atlantis' });
    // An entry with no type or payload must not keep the others from being shown.
    entries.push({ id: 'a hole' } as never);
  });
  await page.goto('/chat');
  await expect(page.getByText('Стоматолог')).toBeVisible();
  await expect(page.getByText('В заметках такого не нашлось')).toBeVisible();
  // The last button belongs to «Поход», the card with the unknown time zone, so its form must open
  // as well.
  await page.getByRole('button', { name: 'Поправить' }).last().click();
  await expect(page.getByRole('textbox', { name: 'Название' })).toHaveValue('Поход');
});
