/*
 * Checks that a member who signed out comes back as the same person with a personal code. The
 * service's client lets Людмила join, and her session is placed on a second phone, where she signs
 * out. A signed-in relative then issues a code on her own page and shares it through the mock
 * messenger, from which the test takes the link for the phone. The second test also replaces
 * codes, so each link has to be sent before its code is revoked.
 */
import type { Page } from '@playwright/test';
import { DEMO_FAMILY_CODE } from '../../service/demo/demoFamily';
import { expect, test } from '../fixtures';
import { WALL } from '../lists/wall';
import { anotherPhone, keepSession } from '../people';
import { installMessenger, joinPathOf, lastMessage } from './phones';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

test('a member without an e-mail returns to her own notes with a personal code', async ({
  signedInPage: hers,
  browser,
  service: { client },
}) => {
  const join = { code: DEMO_FAMILY_CODE, displayName: 'Людмила', consentGranted: true };
  const { token, member, family } = (await client.send('POST /auth/join', { body: join })).body;
  // Ties the later check to this very member: a newcomer who is merely called Людмила too wouldn't
  // have this note.
  await client.send(`POST /calendar/families/${family.id}/notes`, {
    token,
    body: { text: 'Пенсия 12-го', visibility: 'PRIVATE' },
  });
  const phone = await anotherPhone(browser);
  await keepSession(phone, token);
  await phone.goto('/settings/account');
  await phone.getByRole('button', { name: 'Выйти', exact: true }).click();
  await expect(phone.getByText('только по новому коду от взрослого')).toBeVisible();
  // The button on the page and the one in the dialog share a name, so the confirmation is looked
  // up in the dialog.
  await phone.getByRole('dialog').getByRole('button', { name: 'Выйти', exact: true }).click();
  await expect(phone).toHaveURL('/join');

  await installMessenger(hers);
  await hers.goto('/family');
  await button(hers, 'Позвать в семью').click();
  await button(hers, /^Вернуть своего/).click();
  await button(hers, /^Людмила/).click();
  await expect(hers.getByText('КОД ДЛЯ ВХОДА — ЛЮДМИЛА')).toBeVisible();
  await button(hers, 'Поделиться').click();
  // The text is shared some time after the click. Waiting here also ensures that the next step
  // reads a finished message.
  await expect.poll(() => lastMessage(hers)).toContain('Людмила, это твой вход в Тамиро');

  await phone.goto(joinPathOf(await lastMessage(hers)));
  await expect(phone.getByText('Людмила, это твой вход в семью «Соколовы»')).toBeVisible();
  await button(phone, 'Войти').click();
  await expect(phone).toHaveURL('/joined');
  await phone.goto(WALL);
  await expect(phone.getByText('Пенсия 12-го')).toBeVisible();
  const { body: now } = await client.send('GET /auth/me', { token: await client.signIn() });
  // The list received on joining already included her, so an equal length means that no second
  // Людмила was added. The comparison below covers the whole member, not just the name.
  expect(now.family.members).toHaveLength(family.members.length);
  expect(now.family.members.at(-1)).toEqual(member);
});

test('a member with a mistyped e-mail returns by the newest code; revoked ones don’t work', async ({
  signedInPage: hers,
  browser,
  service,
}) => {
  const { client } = service;
  const join = { code: DEMO_FAMILY_CODE, displayName: 'Людмила', consentGranted: true };
  const { token } = (await client.send('POST /auth/join', { body: join })).body;
  const login = { email: 'lyusya@pochat.example', password: 'parol-lyusi' };
  await client.send('POST /auth/email/bind', { token, body: login });
  const phone = await anotherPhone(browser);
  await keepSession(phone, token);
  await phone.goto('/settings/account');
  await phone.getByRole('button', { name: 'Выйти', exact: true }).click();
  const sheet = phone.getByRole('dialog');
  await expect(sheet.getByText(/lyusya@pochat\.example/)).toBeVisible();
  await sheet.getByRole('button', { name: 'Выйти', exact: true }).click();
  await expect(phone).toHaveURL('/join');

  await installMessenger(hers);
  await hers.goto('/family');
  await button(hers, 'Позвать в семью').click();
  await button(hers, /^Вернуть своего/).click();
  await button(hers, /^Людмила/).click();
  const lastLink = async () => joinPathOf(await lastMessage(hers));
  const sendLink = async () => {
    // Waits for a link that differs from the last one, so it can be called once per code: sending
    // an unchanged code again would time out. Before the first message, the starting value is «no
    // link».
    const before = await lastLink();
    await button(hers, 'Поделиться').click();
    await expect.poll(lastLink).not.toBe(before);
    return lastLink();
  };
  const revoke = async () => {
    await button(hers, 'Отозвать и выдать новый').click();
    // Exact, because «Отозвать и выдать новый» contains the same words. The new code may still be
    // on its way when this returns, so the caller has to wait for it.
    await hers.getByRole('button', { name: 'Выдать новый', exact: true }).click();
  };
  await expect(button(hers, 'Отозвать и выдать новый')).toBeVisible();
  const strayed = [await sendLink()];
  await revoke();
  await expect(button(hers, 'Отозвать и выдать новый')).toBeEnabled();
  strayed.push(await sendLink());
  // The service has created the new code, but the response is lost.
  const path = '/families/members/*/binding-code';
  await service.spoil({ path, connection: 'cut', carriedOut: true });
  await revoke();
  await expect(hers.getByText('Нет связи с сервером')).toBeVisible();
  // The page never received the answer with this code, yet the link it shares now must work.
  // Sending also proves that the link differs from the one before.
  const newest = await sendLink();

  const stranger = await anotherPhone(browser);
  // Both earlier links have to be refused, the one revoked normally and the one whose replacement
  // was lost on the way.
  for (const link of strayed) {
    await stranger.goto(link);
    await expect(stranger.getByText('Код не подходит')).toBeVisible();
  }
  await phone.goto(newest);
  await button(phone, 'Войти').click();
  await expect(phone).toHaveURL('/joined');
});
