import type { Picture } from '../picture';
import { tabPictures } from './tab';

export const familyPictures: Picture[] = [...tabPictures];
