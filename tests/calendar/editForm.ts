import type { Page } from '@playwright/test';
import type { FamilyService } from '../familyService';
import { MONDAY, signInAs, type Who } from '../people';
import { addEvents, march, type Wish } from '../records';
import { calendarOn } from './tab';

export const DENTIST: Wish = {
  title: 'Стоматолог',
  startsAt: march(4, 10),
  endsAt: march(4, 11),
  location: 'Лесная, 12',
  reminderOffsetsMin: [60],
};

/** A series of four Wednesdays. */
export const SWIMMING: Wish = {
  title: 'Плавание',
  startsAt: march(5, 17),
  endsAt: march(5, 18),
  participantIds: ['demo-leva'],
  repeat: { weekdays: [3], endsOn: '2025-03-26' },
};

/** The edit form's elements, by their accessible names. */
export function formOn(page: Page) {
  const { button, press, heading } = calendarOn(page);
  const field = (name: 'Название' | 'Место' | 'Заметка') => page.getByRole('textbox', { name });
  const sheet = page.getByRole('dialog');
  return {
    button,
    press,
    field,
    heading: heading('ПРАВКА'),
    privacy: page.getByRole('button', { name: /^Видно/ }),
    question: page.getByText('Это занятие из серии.'),
    /** Opens a row's sheet and taps in it until it closes. */
    choose: async (row: RegExp, ...options: (string | RegExp)[]) => {
      await press(row, ...options);
      await sheet.waitFor({ state: 'detached' });
    },
  };
}

/** Анна creates these events on Monday, 3 March. Returns the first one's id. */
export async function writeDown(service: FamilyService, ...wishes: Wish[]) {
  await service.moveClock(MONDAY);
  const [id = ''] = await addEvents(service, wishes);
  return id;
}

export async function openForm(page: Page, service: FamilyService, id: string, who: Who = 'Анна') {
  await signInAs(who, page, service);
  await page.goto(`/today/${id}?edit=1`);
  const form = formOn(page);
  await form.heading.waitFor();
  return form;
}
