import type { Picture } from '../picture';
import { kidDayPictures } from './kidDay';
import { memberPictures } from './member';
import { prizesPictures } from './prizes';
import { tabPictures } from './tab';

export const familyPictures: Picture[] = [
  ...tabPictures,
  ...memberPictures,
  ...prizesPictures,
  ...kidDayPictures,
];
