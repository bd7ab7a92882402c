/*
 * Joins the pictures of the family section into one list: tab, member cards, prizes, then memory.
 */
import type { Picture } from '../picture';
import { memberPictures } from './member';
import { memoryPictures } from './memory';
import { prizesPictures } from './prizes';
import { tabPictures } from './tab';

export const familyPictures: Picture[] = [
  ...tabPictures,
  ...memberPictures,
  ...prizesPictures,
  ...memoryPictures,
];
