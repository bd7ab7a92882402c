/*
 * Joins the pictures of tab, cards and edit form in order.
 */
import type { Picture } from '../picture';
import { cardPictures } from './card';
import { editPictures } from './edit';
import { tabPictures } from './tab';

export const calendarPictures: Picture[] = [...tabPictures, ...cardPictures, ...editPictures];
