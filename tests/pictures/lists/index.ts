import type { Picture } from '../picture';
import { purchasesPictures } from './purchases';
import { tasksPictures } from './tasks';

export const listsPictures: Picture[] = [...tasksPictures, ...purchasesPictures];
