import type { Picture } from '../picture';
import { tabPictures } from './tab';

export const calendarPictures: Picture[] = [...tabPictures];
