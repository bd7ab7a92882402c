import type { Picture } from '../picture';
import { prizesPictures } from './prizes';
import { tabPictures } from './tab';

export const familyPictures: Picture[] = [...tabPictures, ...prizesPictures];
