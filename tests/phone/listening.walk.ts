/*
 * Uses the app by its screen reader alone: on Today, in the calendar, the lists and the chat.
 * Every walk starts signed in, on a phone whose reader is on, and finds its way by stops and
 * announcements. The local `hear` is stricter than the app's own: it demands exactly one matching
 * announcement. Since listening uses up what was said, many calls are there as much to clear the
 * way for the next step as to check something.
 */
import { beforeEach, expect, test } from '@jest/globals';
import { clock } from './device/clock';
import { phone } from './device/phone';
import { family } from './family';
import { openApp } from './openApp';

/** A day of a mother who uses the app by its screen reader alone. */
beforeEach(async () => {
  await family.signIn();
  phone.hasScreenReader = true;
  // The app has already asked about reminders.
  phone.vault.set('tamiro.push-preprompt', '1');
});

const EVENTS = '/calendar/families/demo-family/events';
/** By then, toasts have disappeared for sighted users. */
const TOASTS_GO_MS = 3500;

type App = Awaited<ReturnType<typeof openApp>>;

/** The announcement about something, which has to come exactly once. */
async function hear(app: App, about: RegExp) {
  const said = await app.hear(about);
  // The app's `hear` goes on listening until the reader is silent, so a repetition that comes a
  // little later is counted too.
  expect(said).toHaveLength(1);
  return said[0];
}

const stopsLike = (app: App, words: RegExp) => app.stops().filter((stop) => words.test(stop));

test('Тамиро’s question on Today is announced as a whole, and can be answered', async () => {
  const app = await openApp();
  const question = 'Лёва: «Убрать комнату» — готово. Засчитать 2 звезды?';
  expect(await hear(app, /Убрать комнату/)).toBe(question);
  const stop = await app.waitFor('the question', () => stopsLike(app, /Убрать комнату/)[0]);
  // The stop reads the same sentence as the announcement, and adds the role and the place to which
  // it leads.
  expect(stop).toBe(`${question}, ссылка, Открыть «Убрать комнату»`);
  await app.act('Засчитать');
  expect(await hear(app, /Засчитано/)).toMatch(/^Засчитано\. .*, заголовок$/);
});

test('an event is added with its own time, and undone from the toast', async () => {
  const app = await openApp();
  await app.act('Календарь');
  await app.act('Новое событие');
  await app.type('Название', 'Окулист');
  expect(await hear(app, /Событие/)).toBe('Событие, сегодня');
  await app.act('Своё');
  await hear(app, /^Часы, 12/);
  // One step of the hours gives 13, and one of the minutes goes from 00 to 05. Together they make
  // the 13:05 that the toast and the row have to show.
  await app.act('Часы, 12', 'increment');
  expect(await hear(app, /\d/)).toBe('13');
  await app.act('Минуты, 00', 'increment');
  expect(await hear(app, /\d/)).toBe('05');

  await app.act('Добавить');
  const offer = await hear(app, /Записано/);
  expect(offer).toMatch(/^Записано, .* 13:05\. Можно отменить$/);
  await app.waitFor('it on its day', () => stopsLike(app, /^Окулист, 13:05/)[0]);
  // The toast stays, with the screen reader on it.
  await app.wait(TOASTS_GO_MS);
  expect(app.focus()).toBe(offer);
  await app.act('Отменить');
  await app.waitFor('it to be gone', () => stopsLike(app, /Окулист|Записано/).length === 0);
  // It isn't enough that the row disappears: the service must have received one request to delete
  // the event.
  const takenBack = () => family.requests(`${EVENTS}/*`, 'DELETE');
  await app.waitFor('the service to know', async () => (await takenBack()).length === 1);
});

test('in shopping mode a purchase is one focus stop with its amount, and can be ticked', async () => {
  const app = await openApp();
  await app.act('Списки');
  await app.act('Покупки');
  await app.act('Я в магазине');
  await app.waitFor('the milk', () => stopsLike(app, /Молоко/)[0]);
  // The whole list is compared, so a separate stop for the amount or for a second button with the
  // same name would fail.
  expect(stopsLike(app, /Молоко/)).toEqual([
    'Отметить купленным: Молоко, 2 л, кнопка; действия: Изменить',
  ]);
  await app.act('Отметить купленным: Молоко');
  // One sentence confirms the milk and goes on to the bread, the next purchase, to which the
  // reader has moved.
  expect(await hear(app, /отмечено/)).toMatch(/^Молоко, отмечено\. Отметить купленным: Хлеб/);
});

test('an answer in the chat is announced, and its record can be confirmed', async () => {
  const app = await openApp();
  await app.act('Чат с Тамиро');
  // An older card is still open.
  await app.act('Не надо');
  await app.waitFor('it to be closed', () => stopsLike(app, /^Не надо/).length === 0);
  await app.type('Сообщение для Тамиро', 'Каток завтра в 17');
  await app.act('Отправить');
  // The screen reader continues at the button that decides, which says what it would add.
  expect(await hear(app, /Каток/)).toMatch(/^Добавить, Каток, .*17:00, кнопка$/);
  expect(app.focus()).toMatch(/^Добавить, Каток/);
  await app.act(/^Добавить, Каток/);
  await hear(app, /^Добавлено/);

  await app.type('Сообщение для Тамиро', 'Перенеси бассейн на 19:00');
  await app.act('Отправить');
  expect(await hear(app, /Бассейн/)).toMatch(/^Перенести запись\? Бассейн, .*, На 19:00, кнопка$/);

  // While somebody is typing, the screen reader stays in the field.
  await app.type('Сообщение для Тамиро', 'Окулист завтра в 12');
  await app.act('Отправить');
  // Typed straight after sending, so that the field is in use when the answer arrives. The
  // announcement then ends with the question «Добавить?» and not with a button, as it did above.
  await app.type('Сообщение для Тамиро', 'И ещё');
  expect(await hear(app, /Окулист/)).toMatch(/Добавить\?$/);
});

test('after a correction, the focus moves to the button that adds the record', async () => {
  const app = await openApp();
  await app.act('Чат с Тамиро');
  await app.act('Поправить');
  await hear(app, /ПРАВКА/);
  await app.type('Название', 'Глазной');
  await app.act('Сохранить');
  // The pattern covers both the card's text and its button, so `hear` also fails if the two are
  // announced one after the other.
  expect(await hear(app, /Проверь|Добавить/)).toMatch(/^Добавить, Глазной, /);

  await app.act('Поправить');
  await hear(app, /ПРАВКА/);
  await app.act('Сказать словами');
  expect(await hear(app, /что поправить/)).toMatch(
    /^Напиши, что поправить — соберу карточку заново\./,
  );
});

test('an answer that arrives while the chat is opening is announced to its end', async () => {
  phone.permissions.camera = 'granted';
  const app = await openApp();
  await app.act('Чат с Тамиро');
  // The first visit lets the older conversation be read to the end. On the second one, the answer
  // about the photo is what is new.
  await app.hear(/Проверь/);
  await app.back();
  await app.act('Фото или скриншот');
  await app.act('Сделать снимок');
  await app.hear(/Выбранное фото/);
  await app.act(/^Отправить/);
  // An ellipsis would mean that the reader was moved away in the middle of the sentence.
  expect(await hear(app, /На фото не нашёл/)).not.toContain('…');
});

test('each press on a day of the calendar is announced', async () => {
  const app = await openApp();
  await app.hear(/Засчитать/);
  await app.act('Календарь');
  await app.act('Свернуть месяц');
  // Uses up everything said so far, because the next expectations compare all that is heard and
  // not just a part.
  await app.listen();
  const heading = expect.stringMatching(/^ЗАВТРА, .*, заголовок$/);
  // Thursday has to be tomorrow, so this walk relies on the phone's today being a Wednesday.
  await app.act(/^четверг, /);
  expect(await app.hear(/./)).toEqual(['выбрано', heading]);
  await app.act(/^четверг, /);
  // The day is chosen already, so «выбрано» isn't repeated, but the press still gets an answer:
  // the heading.
  expect(await app.hear(/./)).toEqual([heading]);
});

test('a record moves to another day', async () => {
  const app = await openApp();
  await app.act('Стоматолог');
  await app.act('Перенести');
  await hear(app, /ПРАВКА/);
  const days = await app.waitFor('the days', () => {
    const found = stopsLike(app, /^[а-я]+, \d+ [а-я]+, .*радиокнопка/);
    // An empty list counts as a result for `waitFor`, so `false` is returned until there are days.
    return found.length > 0 && found;
  });
  const chosen = days.findIndex((day) => day.endsWith(', отмечено'));
  // Takes the day after the chosen one. From «пятница, 6 июня, …», `weekday` is «пятница» and
  // `date` is «6 июня», which together are the beginning of the stop to press.
  const [weekday, date = ''] = String(days[chosen + 1]).split(', ');
  await app.act(`${weekday}, ${date}`);
  await hear(app, /^отмечено$/);
  await app.act('Сохранить');
  // For «6 июня» this looks for «, 6 », which neither 16 nor 26 would satisfy.
  expect(await hear(app, /Перенесено/)).toMatch(`, ${date.split(' ')[0]} `);
});

test('while she presses buttons, the phone isn’t taken for one that nobody uses', async () => {
  const app = await openApp();
  // Imported after `openApp`, because the modules are reset there, and this state has to be the
  // one that the running app changes.
  const { isUnattended } = await import('../../src/data/stores/unattended');
  await app.see('Спроси Тамиро');
  // Four minutes pass at once, without a press.
  clock.forward(240_000);
  expect(isUnattended()).toBe(true);
  await app.act('Календарь');
  expect(isUnattended()).toBe(false);
});
