/*
 * Describes the first page of the settings, for Анна and for Ольга.
 */
import type { Picture } from '../picture';
import { settingsScene, signInAsOlga } from './scene';

const route = '/settings';

export const hubPictures: Picture[] = [
  settingsScene('hub', route),
  { name: 'settings: hub, address to be confirmed', route, before: signInAsOlga },
];
