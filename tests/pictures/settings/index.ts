import type { Picture } from '../picture';
import { hubPictures } from './hub';

export const settingsPictures: Picture[] = [...hubPictures];
