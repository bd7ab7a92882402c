import type { Page } from '@playwright/test';
import { DEMO_FAMILY_CODE, DEMO_SECOND_ACCOUNT } from '../../service/demo/demoFamily';
import { foundFamily } from '../../service/testing/foundFamily';
import type { FamilyService } from '../familyService';

export const JOINS = '/families/child-joins';
export const CHANGES = '/families/member-requests';
export const INVITES = '/auth/invites';
export const MEMBERS = '/families/members';

/** The adults' part of the Family tab: its elements, by their accessible names. */
export function doorOn(page: Page) {
  const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true });
  const call = button('Позвать в семью');
  const name = page.getByRole('textbox', { name: 'Имя ребёнка' });
  const choose = async (way: RegExp) => {
    await call.click();
    await button(way).click();
    await page.getByRole('dialog').waitFor({ state: 'detached' });
  };

  return {
    button,
    call,
    name,
    avatar: (who: string) => button(`Открыть карточку: ${who}`),
    code: page.getByLabel(/^Код приглашения/),
    consent: button('Даю согласие — добавить ребёнка'),
    /** A button in the row of the request with this title. */
    answer: (title: string, label: string) =>
      page
        .locator('div', { has: page.getByText(title, { exact: true }) })
        .filter({ has: button(label) })
        .last()
        .getByRole('button', { name: label, exact: true }),
    askForCode: () => choose(/^По ссылке или коду/),
    openChildForm: () => choose(/^Добавить ребёнка самому/),
    async nameChild(typed: string) {
      await name.fill(typed);
      await button('Дальше — согласие').click();
    },
    async revoke() {
      await button('Отозвать и выдать новый').click();
      await button('Выдать новый').click();
    },
  };
}

async function send({ client }: FamilyService, route: string, body?: unknown, token?: string) {
  const answer = await client.send(route, { body, token });
  if (answer.status >= 300) throw new Error(`${route}: ${answer.body?.message}`);
  return answer.body;
}

/** A child asks to join. The returned function fetches the request's status. */
export async function knock(service: FamilyService, displayName: string) {
  const body = { code: DEMO_FAMILY_CODE, displayName };
  const { token } = await send(service, 'POST /auth/child-requests', body);
  return async (): Promise<string> =>
    (await send(service, 'POST /auth/child-requests/status', { token })).status;
}

/** Константин joined a day after Анна, so he needs her consent. */
export async function askAnnaTo(service: FamilyService, wish: 'leave' | 'be a child') {
  const token = await service.client.signIn(DEMO_SECOND_ACCOUNT);
  await (wish === 'leave'
    ? send(service, `DELETE ${MEMBERS}/demo-anna`, undefined, token)
    : send(service, `POST ${MEMBERS}/demo-anna/role`, { role: 'CHILD' }, token));
}

/**
 * Ольга hasn't confirmed her new e-mail address, and the consents for her children have expired.
 * Returns her token.
 */
export async function foundUnproven(service: FamilyService, children: string[]) {
  const { token, call, addChild } = await foundFamily(service.client);
  for (const name of children) await service.lapseConsent((await addChild(name)).id);
  await call('POST /auth/email/change', { email: 'olga@pochta.example' });
  return token;
}

/** Returns the child's id. */
export async function addChild(service: FamilyService, token: string, displayName: string) {
  const body = { displayName, guardianConsent: true };
  return (await send(service, `POST ${MEMBERS}`, body, token)).member.id as string;
}
