import type { Picture } from '../picture';

export const listsPictures: Picture[] = [];
