/*
 * Joins the pictures of tasks, purchases and notes, in that order.
 */
import type { Picture } from '../picture';
import { notesPictures } from './notes';
import { purchasesPictures } from './purchases';
import { tasksPictures } from './tasks';

export const listsPictures: Picture[] = [...tasksPictures, ...purchasesPictures, ...notesPictures];
