import type { Picture } from '../picture';
import { accountPictures } from './account';
import { hubPictures } from './hub';
import { privacyPictures } from './privacy';

export const settingsPictures: Picture[] = [...hubPictures, ...privacyPictures, ...accountPictures];
