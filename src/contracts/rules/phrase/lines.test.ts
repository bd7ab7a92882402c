/*
 * Pins down when the lines of one message are plans of their own and when the later ones only add
 * to the first.
 */
import { isListOfPlans } from './lines';

/**
 * The one member is needed for the row headed «Лёва»: a bare name passes as a heading when it
 * belongs to the family.
 */
const context = {
  // Wednesday, 5 March 2025, noon.
  now: new Date('2025-03-05T09:00:00Z'),
  timeZone: 'Europe/Moscow',
  members: [{ id: 'lev', displayName: 'Лёва', aliases: [] }],
};

// «Купить хлеб», «купить молоко» gives false because every later line begins with «купить», which
// is decided before any tasks are counted.
test.each([
  ['Завтра:\nврач в 9\nстрижка в 15', true],
  ['Дела на завтра:\n- оплатить кружок\n- взять справку', true],
  ['Лёва\nубрать комнату\nвынести мусор', true],
  ['Врач завтра в 10\nв среду танцы', true],
  ['Завтра врач в 10\nв 15 забрать Лизу', true],
  ['Позвонить маме\nоплатить садик', true],

  ['Врач завтра в 10\nспросить про анализы', false],
  ['В пятницу едем в театр\nСбор в 9:00', false],
  ['Концерт завтра в 17\nвыезжаем в 16', false],
  ['Забрать посылку\nЛенина 10, до 21:00', false],
  ['День рождения Лизы\nзаказать торт\nпозвать гостей', false],
  ['Каникулы с 26 марта\nпо 1 апреля', false],
  ['Купить хлеб\nкупить молоко', false],
])('«%s» has plans of their own: %s', (message, isList) => {
  expect(isListOfPlans(message, context)).toBe(isList);
});
