import { calendarPictures } from './calendar';
import { chatPictures } from './chat';
import { familyPictures } from './family';
import { composerPictures } from './line';
import { listsPictures } from './lists';
import { mediaPictures } from './media';
import { screenPictures } from './screens';
import { settingsPictures } from './settings';
import { storyPictures } from './story';
import { toastPictures } from './toast';
import { todayPictures } from './today';

/** All screenshots of `npm run pictures`. */
export const pictures = [
  ...storyPictures,
  ...screenPictures,
  ...todayPictures,
  ...composerPictures,
  ...toastPictures,
  ...mediaPictures,
  ...listsPictures,
  ...calendarPictures,
  ...familyPictures,
  ...chatPictures,
  ...settingsPictures,
];
