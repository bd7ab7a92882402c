import type { Picture } from '../picture';
import { accountPictures } from './account';
import { hubPictures } from './hub';
import { messengerPictures } from './messengers';
import { notificationPictures } from './notifications';
import { privacyPictures } from './privacy';
import { proactivePictures } from './proactive';

export const settingsPictures: Picture[] = [
  ...hubPictures,
  ...notificationPictures,
  ...proactivePictures,
  ...messengerPictures,
  ...privacyPictures,
  ...accountPictures,
];
