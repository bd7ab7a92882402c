import type { AppReminderActionRequest } from '@/contracts/appReminders';
import type { Tip } from '@/data/hints/rules';

/** What an answer does. `useAnswers` carries each of them out. */
export type BubbleTarget =
  | { kind: 'event'; id: string; edit?: boolean }
  | { kind: 'voice' }
  | { kind: 'telegram' }
  | { kind: 'family' }
  | { kind: 'news'; id: string; open: boolean }
  | { kind: 'joined'; id: string; memberId: string; open: boolean }
  | { kind: 'tip-snooze'; tip: Tip }
  /** Hides the bubble with this key for as long as the screen lives. */
  | { kind: 'dismiss'; key: string }
  | { kind: 'task-check'; id: string; done: boolean }
  | { kind: 'prize-ask'; prizeId: string }
  | { kind: 'prize-decide'; requestId: string; grant: boolean }
  | { kind: 'child-join'; requestId: string; approve: boolean; asKnown: boolean; name: string }
  /** `leaves`: to accept is to be removed from the family. */
  | { kind: 'member-change'; requestId: string; accept: boolean; leaves: boolean }
  | { kind: 'reminder'; id: string; action: AppReminderActionRequest['action'] };

export type BubbleTag = { label: string; tone: 'conflict' | 'accent' | 'quiet' };

export type BubbleSecondary = {
  label: string;
  target: BubbleTarget;
  /** Drawn as a small cross; the label is only spoken. */
  compact?: boolean;
  a11yLabel?: string;
};

/** Lasts until the answer has arrived, or until it is known that it won't. */
export type Answering = (target: BubbleTarget) => Promise<void>;

/** One thing that Тамиро says, with its answers. */
export type Bubble = {
  /** Its source and the source's id: «reminder:42». */
  key: string;
  text: string;
  cta: string;
  target: BubbleTarget;
  /** A line in small capitals above the text. */
  tag?: BubbleTag;
  /** Makes the whole text a link to what it speaks of. */
  textTarget?: { target: BubbleTarget; a11yLabel: string };
  secondary?: BubbleSecondary;
};
