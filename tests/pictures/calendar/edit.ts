/*
 * Lists the pictures of the calendar's edit form. Each one writes its wishes through the service,
 * opens the form on what was written, and may run a `next` step that brings the form into the
 * state to show, such as an unanswered question or a stalled save. Faults are put into the service
 * inside `next`, after the form has loaded, so they meet the save and not the opening.
 */
import type { Page } from '@playwright/test';
import { DENTIST, formOn, SWIMMING, writeDown } from '../../calendar/editForm';
import type { FamilyService } from '../../familyService';
import { dayNamed } from '../../named';
import { signInAs, type Who } from '../../people';
import { ANY_RECORD, HOMEWORK, march, type Wish } from '../../records';
import type { Picture } from '../picture';

type Scene = {
  who?: Who;
  /**
   * The result is ignored and only its completion is awaited, so a step may end in any promise.
   */
  next?: (form: ReturnType<typeof formOn>, service: FamilyService, page: Page) => Promise<unknown>;
};

/** Opens the form of the first record. Its route contains the id of the new record. */
const picture = (name: string, wishes: Wish[], { who = 'Анна', next }: Scene = {}): Picture => ({
  name: `edit form: ${name}`,
  route: '/calendar',
  before: (page, service) => signInAs(who, page, service),
  async after(page, service) {
    // The records must exist before the page moves, because the route is built from the id that
    // `writeDown` returns.
    await page.goto(`/today/${await writeDown(service, ...wishes)}?edit=1`);
    const form = formOn(page);
    await form.heading.waitFor();
    await next?.(form, service, page);
  },
});

const asked =
  (...taps: (string | RegExp)[]): Scene['next'] =>
  async (form) => {
    // For `asked('18:00')` the form gets two presses, 18:00 and then the save button. The save is
    // expected to end in a question, which the next line waits for.
    await form.press(...taps, 'Сохранить');
    await form.question.waitFor();
  };

const TRIP: Wish = {
  title: 'Поездка к бабушке с ночёвкой и шашлыками на даче',
  startsAt: march(22),
  endsAt: march(24),
  allDay: true,
  description: 'Взять резиновые сапоги, угли и лекарства для бабушки',
};
/**
 * Lasts from 12 to 15, so the 13:00 pressed in the clash picture falls inside it, and the button
 * awaited there offers 15:00, its end.
 */
const MEETING: Wish = { title: 'Собрание', startsAt: march(4, 12), endsAt: march(4, 15) };
const BROKEN = { status: 500, message: 'Что-то сломалось, уже чиним' };

export const editPictures: Picture[] = [
  picture('an event', [DENTIST]),
  picture('a trip, not by its author', [TRIP], { who: 'Константин' }),
  picture('a secret', [DENTIST], { next: (form) => form.privacy.click() }),
  picture('a chore', [{ ...HOMEWORK, recordType: 'TASK', startsAt: null }]),
  picture('a clash', [DENTIST, MEETING], {
    async next(form) {
      await form.press('13:00');
      await form.button('Сдвинуть на 15:00').waitFor();
    },
  }),
  picture('the repeat', [SWIMMING], {
    async next(form) {
      await form.press(/^Повтор/);
      await form.button('Готово').waitFor();
    },
  }),
  picture('another hour for a lesson', [SWIMMING], { next: asked('18:00') }),
  picture('another day for a lesson', [SWIMMING], { next: asked(dayNamed(6)) }),
  picture('saving', [DENTIST], {
    async next(form, service, page) {
      // Stalled before the press; otherwise the save could finish and the progress bar be gone
      // before the wait sees it.
      await service.spoil({ path: ANY_RECORD, method: 'PATCH', connection: 'stall' });
      await form.press('Лёва', 'Сохранить');
      await page.getByRole('progressbar').waitFor();
    },
  }),
  picture('refused', [SWIMMING], {
    async next(form, service, page) {
      await service.spoil({ path: ANY_RECORD, method: 'PATCH', ...BROKEN });
      await form.press('Анна', 'Сохранить', 'Это и следующие');
      await page.getByText(BROKEN.message).waitFor();
    },
  }),
];
