import type { Picture } from '../picture';

export const familyPictures: Picture[] = [
  // One file for each part of the tab, and for each screen behind it.
];
