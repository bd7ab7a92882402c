import type { AppReminderActionRequest } from '@/contracts/appReminders';
import type { Tip } from '@/data/hints/rules';
import type { FamilyAnswer } from '@/ui/answers/useFamilyAnswer';

/** What an answer does. `useAnswers` implements them. */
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
  /** Hides the bubble with this key until the screen unmounts. */
  | { kind: 'dismiss'; key: string }
  | { kind: 'prize-ask'; prizeId: string }
  | { kind: 'reminder'; id: string; action: AppReminderActionRequest['action'] };

export type BubbleTag = {
  label: string;
  tone: 'conflict' | 'accent' | 'quiet';
  /** The time, if the text doesn't tell it. Screen readers say it after the text. */
  when?: string;
};

export type BubbleSecondary = {
  label: string;
  target: BubbleTarget;
  /** Rendered as a small cross. Only screen readers say the label. */
  compact?: boolean;
  a11yLabel?: string;
};

/**
 * Resolves when the answer has been sent or has failed. True means that the question is about to
 * disappear, so its buttons stay disabled.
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
  /** Makes the whole text a link to its subject. */
  textTarget?: { target: BubbleTarget; a11yHint: string };
  secondary?: BubbleSecondary;
};
