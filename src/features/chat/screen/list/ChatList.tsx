/*
 * Merges the timeline, the unsent messages and the thinking state into rows and shows them in a
 * list that opens at its end and loads older pages at its start. The rows pass through
 * `useOpening` and then `useKeptPlace`; keys, search and rendering must use that final result.
 * `sight` connects the parts: the list reports visibility to it, and the pill, the reveal and the
 * refetching of stale entries read it.
 */
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useMembers } from '@/data/session/useMembers';
import { spacing, useMotionReduced } from '@/design';
import { LongList, type LongListRef } from '@/ui/lists/LongList';
import { useStableCallback } from '@/ui/useStableCallback';
import { FeedbackSheet } from '../../entries/feedback/FeedbackSheet';
import { OutboxMessage } from '../../messages/OutboxMessage';
import type { useOwnMessages } from '../../messages/useOwnMessages';
import { openEntryIds } from '../../model/awaiting';
import type { Talk } from '../../model/talk';
import type { ThinkingState } from '../../model/thinking';
import type { ChatTimelineItem } from '../../model/timeline';
import { DaySeparator, RevealContext, ThinkingRow } from '../../turn';
import { AwaitingPill } from './AwaitingPill';
import { ChatItemView } from './ChatItemView';
import { Entrance } from './Entrance';
import { keyOf, type Row, rowsOf, typeOf } from './rows';
import { createSight } from './sight';
import { useFollowing } from './useFollowing';
import { useKeptOpen } from './useKeptOpen';
import { useKeptPlace } from './useKeptPlace';
import { useOpening } from './useOpening';
import { useReveal } from './useReveal';
import { useSearch } from './useSearch';

export const LIST_FADE = 24;

export type OwnMessages = ReturnType<typeof useOwnMessages>;

type Props = {
  talk: Talk;
  items: readonly ChatTimelineItem[];
  thinking: ThinkingState | null;
  /** Entries that wait for an answer, but are older than the loaded pages. */
  above: readonly string[];
  /** The member's messages that the history doesn't have yet. */
  own: OwnMessages;
  timeZone: string;
  fade: ReactNode;
  /**
   * Called on reaching the start, for stale entries and by the search, so it must tolerate calls
   * in quick succession.
   */
  onOlder: () => void;
};

export function ChatList({ talk, items, thinking, above, own, timeZone, fade, onOlder }: Props) {
  const { entries, arrived, pushedOut } = talk;
  const { items: outbox, heirs } = own;
  const members = useMembers();
  const still = useMotionReduced();
  const list = useRef<LongListRef>(null);
  const [sight] = useState(createSight);
  // Lives as long as the list, not the row: a row that scrolls away and mounts again finds its id
  // here and doesn't animate a second time.
  const [drawn] = useState(() => new Set<string>());
  const opening = useOpening(list, rowsOf(items, outbox, heirs, thinking));
  const { rows, keepPlace } = useKeptPlace(list, opening.rows);
  // Id of the entry whose feedback form is open, or null. The setter goes to the rows as it is,
  // since its stable identity keeps their memo effective.
  const [feedbackId, askFeedback] = useState<string | null>(null);
  const keys = rows.map(keyOf);
  // Entries that the list hasn't rendered yet are about to slide in, so they don't count as hidden.
  const openIds = [...above, ...openEntryIds(entries).filter((id) => keys.includes(id))];
  // Keys of rows that the list keeps rendered even when they are out of view.
  const kept = useKeptOpen(sight, openIds);
  const { reveal, giveUp } = useReveal(list, sight);
  const revealEntry = useStableCallback(reveal);
  // A dependency of the effect below. If its identity changed with each render, the effect would
  // run each time and could load again and again.
  const loadOlder = useStableCallback(onOlder);
  const { search, endSearch } = useSearch(rows, { reveal: revealEntry, loadOlder });

  useFollowing(list, sight, outbox);

  // Entries kept from earlier pages may be stale. They are refetched when they become visible, or
  // at once if the pill counts them.
  useEffect(() => {
    // The kept entries come first: with `pushedOut` at 3 and 20 entries, these are the first
    // three. At 0 the slice is empty, and nothing is refetched.
    const remembered = entries.slice(0, pushedOut);
    if (openEntryIds(remembered).length > 0) return loadOlder();
    const check = () => {
      if (remembered.some(({ id }) => sight.visible.get()?.has(id))) loadOlder();
    };
    // Covers entries that are in view already; the subscription handles later scrolling. As long
    // as no visible set is known, nothing counts as visible.
    check();
    return sight.visible.subscribe(check);
  }, [entries, pushedOut, sight, loadOlder]);

  // A sent message first appears as an `own` row and later as an `entry` row. `Entrance` remembers
  // the first under its external id and the second under the entry's id, so `drawn` alone wouldn't
  // recognise it. The check of `heirs` keeps the stored message from sliding in again in place of
  // its own bubble.
  const renderItem = ({ item: row }: { item: Row }) => {
    switch (row.kind) {
      case 'day':
        return <DaySeparator label={row.label} />;
      case 'thinking':
        return <ThinkingRow thinking={row.thinking} />;
      case 'own':
        return (
          <Entrance id={row.key} isNews drawn={drawn}>
            <OutboxMessage item={row.item} timeZone={timeZone} />
          </Entrance>
        );
      case 'entry':
        return (
          <RevealContext value={revealEntry}>
            <ChatItemView
              entry={row.entry}
              turnStart={row.turnStart}
              time={row.time}
              members={members}
              isReadFirst={row.key === opening.readFirst}
              isNews={arrived.has(row.entry.id) && !heirs.has(row.entry.id)}
              drawn={drawn}
              onFeedback={askFeedback}
            />
          </RevealContext>
        );
    }
  };

  // The fade and the pill come after the list, so they are drawn over its rows.
  return (
    <View testID="chat-list" style={styles.frame}>
      <LongList
        ref={list}
        data={rows}
        keyExtractor={keyOf}
        getItemType={typeOf}
        renderItem={renderItem}
        estimatedItemSize={90}
        contentContainerStyle={styles.content}
        initialScrollAtEnd
        alignItemsAtEnd
        maintainScrollAtEnd={{ animated: !still }}
        maintainVisibleContentPosition={keepPlace}
        alwaysRender={{ keys: kept }}
        onStartReached={loadOlder}
        onStartReachedThreshold={0.5}
        onLoad={opening.open}
        onUserScroll={() => {
          // A scroll by hand takes precedence over a reveal or a search that is still under way,
          // which would otherwise compete with the member for the position.
          giveUp();
          endSearch();
        }}
        viewabilityConfigCallbackPairs={sight.watchers}
        showsVerticalScrollIndicator={false}
      />
      {fade}
      <AwaitingPill sight={sight} openIds={openIds} keys={keys} onShow={search} />
      <FeedbackSheet deliveryId={feedbackId} onClose={() => askFeedback(null)} />
    </View>
  );
}

const styles = StyleSheet.create({
  /** A layer of its own. Otherwise Chromium stops painting the rows when a glass effect appears. */
  frame: { flex: 1, backfaceVisibility: 'hidden' },
  content: { paddingBottom: spacing.sm },
});
