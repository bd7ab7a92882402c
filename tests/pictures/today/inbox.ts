/*
 * Describes the cards on the page of the day that want an answer: a missing consent, a reminder
 * and the question about push messages. All three start from `remind`, which lets two records come
 * due and then opens the session, and they differ in what is added to that.
 */
import type { Page } from '@playwright/test';
import type { FamilyService } from '../../familyService';
import { keepSession } from '../../people';
import { march } from '../../records';
import { ADDRESS, todayOn } from '../../today/day';
import { playPhone } from '../../today/playPhone';
import { comeDue, quietMonday } from '../../today/speech';
import type { Picture } from '../picture';

async function remind(page: Page, service: FamilyService) {
  const { anna } = await quietMonday(service);
  await comeDue(service, [
    { title: 'Забрать Елизавету с тренировки и не забыть сменную обувь' },
    { title: 'Сдать показания', recordType: 'TASK' },
  ]);
  await keepSession(page, anna.token, march(3, 11));
}

/** Questions of the service and the phone, under the first card of the day. */
export const inboxPictures: Picture[] = [
  {
    name: 'today: no consent',
    route: ADDRESS,
    // The consent lapses last, when the reminders and the session already exist.
    before: async (page, service) => {
      await remind(page, service);
      await service.lapseConsent('demo-anna');
    },
    after: (page) => todayOn(page).button('Подтвердить согласие').waitFor(),
  },
  {
    name: 'today: a reminder put off, the next answer refused',
    route: ADDRESS,
    before: remind,
    // The first answer has to succeed, so the fault is added only after «Напомню в» has appeared.
    // The next answer then meets the 503, whichever delivery it belongs to, because the path has a
    // wildcard in place of the id.
    after: async (page, service) => {
      const today = todayOn(page);
      await today.button('Напомнить через 30 минут').press('Enter');
      await page.getByText(/^Напомню в/).waitFor();
      await service.spoil({
        path: '/reminders/deliveries/*/action',
        status: 503,
        message: 'Сервер занят — попробуй через минуту',
      });
      // Either label will do, as the card that comes next may have one or the other.
      await today.button(/^(Ок|Сделано)$/).press('Enter');
      await page.getByText('Сервер занят').waitFor();
    },
  },
  {
    name: 'today: the push question',
    route: ADDRESS,
    before: async (page, service) => {
      await remind(page, service);
      await playPhone(page);
    },
    after: async (page) => {
      await todayOn(page).button('Включить').click();
      await page.getByText(/^Разрешение/).waitFor();
    },
  },
];
