/*
 * Renders one entry of the timeline with its time, inside an entrance animation and a boundary
 * that catches render errors. The member's messages are drawn directly. Other entries get a press
 * area for feedback and a context that hands them their reader actions and decision. If the
 * content throws, the error is reported and a row with a retry button takes its place, while the
 * time below stays.
 */
import { memo, useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { reportError } from '@/data/errors/reporting';
import { FailureBoundary } from '@/ui/FailureBoundary';
import { Press } from '@/ui/primitives/Press';
import { readerActions } from '@/ui/spoken/readerActions';
import { AssistantEntryView, type RendererProps } from '../../entries/AssistantEntryView';
import { FEEDBACK_QUESTION } from '../../entries/feedback/FeedbackForm';
import { UserMessage } from '../../messages/UserMessage';
import type { EntryItem } from '../../model/timeline';
import { AnswerContext, createWayOn, EntryTime, noteDecision } from '../../turn';
import { BrokenEntry } from './BrokenEntry';
import { Entrance } from './Entrance';

const LONG_PRESS_MS = 450;

type Props = Pick<EntryItem, 'entry' | 'turnStart' | 'time'> & {
  members: RendererProps['members'];
  /** Whether the screen reader starts at this entry. */
  isReadFirst: boolean;
  isNews: boolean;
  /**
   * One set for all rows, changed in place. Its identity stays the same, so adding an id neither
   * re-renders a row nor defeats the memo.
   */
  drawn: Set<string>;
  onFeedback: (deliveryId: string) => void;
};

/** Memoised: if one entry changes, only its row re-renders. */
export const ChatItemView = memo(function ChatItemView({
  entry,
  turnStart,
  time,
  members,
  isReadFirst,
  isNews,
  drawn,
  onFeedback,
}: Props) {
  const { id } = entry;
  const [way] = useState(() => createWayOn(id));
  // What `read()` returns becomes the cleanup of the effect.
  useEffect(() => (isReadFirst ? way.read() : undefined), [isReadFirst, way]);

  // Excludes the member's messages, plain `assistant_message` entries and entries that already
  // have feedback.
  const takesFeedback =
    entry.kind === 'assistant' && entry.type !== 'assistant_message' && !entry.feedbackGiven;

  // Undefined turns off both ways to the form at once: the long press and the action for screen
  // readers, which can't reach the press area because it isn't accessible.
  const askFeedback = takesFeedback ? () => onFeedback(id) : undefined;
  const answer = {
    way,
    readerActions: askFeedback && readerActions({ [FEEDBACK_QUESTION]: askFeedback }),
    decision: noteDecision(id),
  };

  // The entry object itself is the version, so an update must arrive as a new object. One changed
  // in place would pass the memo unnoticed and wouldn't animate.
  return (
    <Entrance id={id} isNews={isNews} drawn={drawn} version={entry}>
      <FailureBoundary
        subject={entry}
        onFailure={(error) => reportError(error, 'chat-entry')}
        instead={(retry) => <BrokenEntry start={turnStart} onRetry={retry} />}
      >
        {entry.kind === 'user' ? (
          <UserMessage entry={entry} time={time} />
        ) : (
          // Kept once feedback is given: without this wrapper, the entry would remount.
          <Press
            testID={`answer-${id}`}
            accessible={false}
            tabIndex={-1}
            delayLongPress={LONG_PRESS_MS}
            onLongPress={askFeedback}
            style={styles.plain}
          >
            <AnswerContext value={answer}>
              <AssistantEntryView entry={entry} start={turnStart} members={members} />
            </AnswerContext>
          </Press>
        )}
      </FailureBoundary>
      {time !== null && <EntryTime time={time} own={entry.kind === 'user'} />}
    </Entrance>
  );
});

/**
 * Keeps an answer from looking like a button in a browser.
 */
const styles = StyleSheet.create({ plain: { cursor: 'auto', outlineWidth: 0 } });
