import type { Picture } from '../picture';
import { answersPictures } from './answers';
import { conversation } from './conversation';
import { proposalPictures } from './proposals';

export const chatPictures: Picture[] = [
  conversation('a long history', { before: (_, service) => service.giveChat({ history: 100 }) }),
  ...proposalPictures,
  ...answersPictures,
];
