/*
 * Describes screenshots of the family's settings and of the page on deleting an account. Most are
 * Анна's and go through `settingsScene`; those for another person, or for nobody signed in, are
 * written out, since that helper signs Анна in.
 */
import { foundUnproven } from '../../family/door';
import { asAnna, keepSession, signInAs } from '../../people';
import { type Settings, settingsOn } from '../../settings/settings';
import type { Picture } from '../picture';
import { settingsScene } from './scene';

const route = '/family-settings';
/**
 * Takes the settings helper, not the page, so it can be passed as `next` directly. A picture
 * written out by hand has to wrap its page with `settingsOn` first.
 */
const askForEnd = ({ button }: Settings) => button(/^Удалить данные семьи/).click();

export const familySettingsPictures: Picture[] = [
  settingsScene('family', route),
  settingsScene('family, a long name and a far zone', route, {
    first: (service) =>
      asAnna(service, 'PATCH /families/settings', {
        name: 'Преображенские-Вознесенские, Самара и окрестности',
        timezone: 'Asia/Kamchatka',
      }),
    next: askForEnd,
  }),
  settingsScene('family not saved', route, {
    // The field has to be loaded before the service stops. Leaving it with a new name then starts
    // a save, which can't reach the service.
    async next({ page, text }, service) {
      const name = page.getByRole('textbox', { name: 'Название семьи' });
      await name.waitFor();
      await service.stop();
      await name.fill('Дом');
      await name.blur();
      await text(/^Нет связи/).waitFor();
    },
  }),
  settingsScene('family, its end in sight', route, {
    first: (service) => asAnna(service, 'POST /families/current/deletion', {}),
  }),
  {
    name: 'settings: family, the end needs a password',
    route,
    // This founder comes from a new family, not from the demo one, and the browser gets the
    // session that `foundUnproven` returns.
    before: async (page, service) => keepSession(page, await foundUnproven(service, [])),
    // The confirmation asks for the family's name and a password. The name is given as asked, so
    // it is the password that gets refused.
    async after(page) {
      await askForEnd(settingsOn(page));
      await page.getByRole('textbox', { name: /^Название семьи для/ }).fill('Орловы');
      await page.getByRole('textbox', { name: /^Пароль/ }).fill('чужой пароль');
      await page.getByRole('button', { name: 'Запустить удаление' }).click();
      await page.getByText('Пароль не подошёл').waitFor();
    },
  },
  {
    name: 'settings: family, for a child',
    route,
    before: (page, service) => signInAs('Лёва', page, service),
  },
  settingsScene('how an account is deleted', '/delete-account'),
  { name: 'settings: how an account is deleted, for strangers', route: '/delete-account' },
];
