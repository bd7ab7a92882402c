import type { AppReminderActionRequest } from '@/contracts/appReminders';
import type { Tip } from '@/data/hints/rules';
import type { FamilyAnswer } from '@/ui/answers/useFamilyAnswer';

/** What an answer does. `useAnswers` carries each of them out. */
export type BubbleTarget =
  | FamilyAnswer
  | { kind: 'event'; id: string; edit?: boolean }
  | { kind: 'voice' }
  | { kind: 'telegram' }
  | { kind: 'family' }
  | { kind: 'news'; id: string; open: boolean }
  | { kind: 'joined'; id: string; memberId: string; open: boolean }
  | { kind: 'tip-snooze'; tip: Tip }
  | { kind: 'first-phrase'; open: boolean }
  /** Hides the bubble with this key for as long as the screen lives. */
  | { kind: 'dismiss'; key: string }
  | { kind: 'prize-ask'; prizeId: string }
  | { kind: 'reminder'; id: string; action: AppReminderActionRequest['action'] };

export type BubbleTag = {
  label: string;
  tone: 'conflict' | 'accent' | 'quiet';
  /** What it tells that the text doesn't: read out after it. */
  when?: string;
};

export type BubbleSecondary = {
  label: string;
  target: BubbleTarget;
  /** Drawn as a small cross; the label is only spoken. */
  compact?: boolean;
  a11yLabel?: string;
};

/**
 * Lasts until the answer has arrived, or until it is known that it won't. True: the question is
 * about to go, and takes no second answer.
 */
export type Answering = (target: BubbleTarget) => Promise<unknown>;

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
  textTarget?: { target: BubbleTarget; a11yHint: string };
  secondary?: BubbleSecondary;
};
