import type { Picture } from '../picture';
import { purchasesPictures } from './purchases';

export const listsPictures: Picture[] = [...purchasesPictures];
