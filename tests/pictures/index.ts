import { composerPictures } from './line';
import { mediaPictures } from './media';
import { screenPictures } from './screens';
import { toastPictures } from './toast';

/** All that `npm run pictures` photographs. */
export const pictures = [
  ...screenPictures,
  ...composerPictures,
  ...toastPictures,
  ...mediaPictures,
];
