/*
 * Joins the pictures of the single settings screens into one list, in the order in which they are
 * spread here, with the hub first. A new group of settings pictures has to be spread here to be
 * part of it.
 */
import type { Picture } from '../picture';
import { accountPictures } from './account';
import { appearancePictures } from './appearance';
import { familySettingsPictures } from './family';
import { hubPictures } from './hub';
import { messengerPictures } from './messengers';
import { notificationPictures } from './notifications';
import { privacyPictures } from './privacy';
import { proactivePictures } from './proactive';
import { profilePictures } from './profile';

export const settingsPictures: Picture[] = [
  ...hubPictures,
  ...notificationPictures,
  ...proactivePictures,
  ...messengerPictures,
  ...privacyPictures,
  ...accountPictures,
  ...profilePictures,
  ...appearancePictures,
  ...familySettingsPictures,
];
