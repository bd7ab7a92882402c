import type { Browser, Page } from '@playwright/test';
import { DEMO_SECOND_ACCOUNT } from '../../service/demoFamily';
import type { FamilyService } from '../familyService';
import { keepSession } from '../fixtures';
import { anotherPhone } from '../joining/phones';

/** Where the demo family's tasks, purchases and notes are asked for. */
export const FAMILY = '/calendar/families/demo-family';

/** With its count or without. */
export const sectionTab = (page: Page, label: 'Задачи' | 'Покупки' | 'Заметки') =>
  page.getByRole('tab', { name: label });

export const signIn = async (page: Page, service: FamilyService) =>
  keepSession(page, await service.client.signIn());

/** The phone of Константин, the family's other adult. */
export async function secondPhone(
  browser: Browser,
  service: FamilyService,
  account = DEMO_SECOND_ACCOUNT,
) {
  const page = await anotherPhone(browser);
  await keepSession(page, await service.client.signIn(account));
  return page;
}

/** Asks the service as Анна, past the screen: `await ask('POST /notes', { text })`. */
export async function askAsAnna(service: FamilyService) {
  const token = await service.client.signIn();
  return async (route: string, body?: unknown) => {
    const answer = await service.client.send(route.replace(' ', ` ${FAMILY}`), { token, body });
    if (answer.status >= 300) throw new Error(`${route}: ${answer.body?.message}`);
    return answer.body;
  };
}
