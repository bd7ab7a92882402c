import type { Picture } from '../picture';
import { editPictures } from './edit';
import { tabPictures } from './tab';

export const calendarPictures: Picture[] = [...tabPictures, ...editPictures];
