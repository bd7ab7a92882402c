/*
 * Describes the messenger settings before, during and after connecting Telegram. The link is made
 * in `first`, so the page already opens with it.
 */
import { linkAnna } from '../../settings/settings';
import { settingsScene } from './scene';

const ROUTE = '/settings/messengers';

export const messengerPictures = [
  settingsScene('messengers', ROUTE),
  settingsScene('messengers, connecting', `${ROUTE}?connect=1`),
  settingsScene('messengers, connected', ROUTE, { first: linkAnna }),
  settingsScene('messengers, disconnect?', ROUTE, {
    first: linkAnna,
    next: ({ button }) => button('Отключить Telegram').click(),
  }),
];
