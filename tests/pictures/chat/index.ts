/*
 * Joins the chat pictures into one list and adds a conversation with 100 messages of history.
 */
import type { Picture } from '../picture';
import { answersPictures } from './answers';
import { conversation } from './conversation';
import { dockPictures } from './dock';
import { editsPictures } from './edits';
import { proposalPictures } from './proposals';
import { screenPictures } from './screen';

/**
 * The spread keeps the order inside each group as well as between the groups.
 */
export const chatPictures: Picture[] = [
  ...screenPictures,
  ...dockPictures,
  conversation('a long history', { before: (_, service) => service.giveChat({ history: 100 }) }),
  ...proposalPictures,
  ...answersPictures,
  ...editsPictures,
];
