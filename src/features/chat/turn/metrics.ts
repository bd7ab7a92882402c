import { spacing } from '@/design';

/** Horizontal padding of the chat's rows. */
export const CHAT_GUTTER = spacing.md;

export const HEAD_SIZE = 30;
export const HEAD_GAP = 10;
export const TURN_INSET = 12;
