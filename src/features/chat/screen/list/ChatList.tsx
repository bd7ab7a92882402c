import { type ReactNode, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useMembers } from '@/data/session/useMembers';
import { spacing, useMotionReduced } from '@/design';
import { LongList, type LongListRef } from '@/ui/lists/LongList';
import { useSteady } from '@/ui/useSteady';
import { FeedbackSheet } from '../../entries/feedback/FeedbackSheet';
import { OutboxMessages } from '../../messages/OutboxMessages';
import type { useOwnMessages } from '../../messages/useOwnMessages';
import { openEntryIds } from '../../model/awaiting';
import type { Talk } from '../../model/talk';
import type { ThinkingState } from '../../model/thinking';
import type { ChatTimelineItem } from '../../model/timeline';
import { DaySeparator, ThinkingRow } from '../../turn';
import { AwaitingPill } from './AwaitingPill';
import { ChatItemView } from './ChatItemView';
import { createSight } from './sight';
import { useEntrances } from './useEntrances';
import { useKeptOpen } from './useKeptOpen';
import { useReveal } from './useReveal';

export const LIST_FADE = 24;

export type OwnMessages = ReturnType<typeof useOwnMessages>;

type Props = {
  talk: Talk;
  items: readonly ChatTimelineItem[];
  thinking: ThinkingState | null;
  /** The member's messages that the history doesn't hold yet. */
  own: OwnMessages;
  timeZone: string;
  fade: ReactNode;
  onOlder: () => void;
};

const keyOf = ({ key }: ChatTimelineItem) => key;

/** Each kind has a usual height, by which the list guesses what it hasn't drawn yet. */
function typeOf(item: ChatTimelineItem) {
  if (item.kind === 'day') return 'day';
  return item.entry.kind === 'user' ? 'user' : item.entry.type;
}

/** A day's name moves up when an older page brings more of that day: nothing may hold on to it. */
const KEEP_PLACE = {
  data: true,
  size: true,
  shouldRestorePosition: ({ kind }: ChatTimelineItem) => kind === 'entry',
};

export function ChatList({ talk, items, thinking, own, timeZone, fade, onOlder }: Props) {
  const { entries, arrived, pushedOut } = talk;
  const { items: outbox, heirs } = own;
  const members = useMembers();
  const still = useMotionReduced();
  const list = useRef<LongListRef>(null);
  const [sight] = useState(createSight);
  const entrances = useEntrances();
  const [feedbackId, askFeedback] = useState<string | null>(null);
  const openIds = openEntryIds(entries);
  const kept = useKeptOpen(sight, openIds);
  const { reveal, giveUp } = useReveal(list, sight);
  const loadOlder = useSteady(onOlder);

  useEffect(() => list.current?.getState().listen('isFollowingEnd', sight.followsEnd.set), [sight]);

  // What is only remembered may be out of date: it is fetched again as soon as it shows.
  useEffect(() => {
    const remembered = entries.slice(0, pushedOut);
    const check = () => {
      if (remembered.some(({ id }) => sight.visible.get()?.has(id))) loadOlder();
    };
    check();
    return sight.visible.subscribe(check);
  }, [entries, pushedOut, sight, loadOlder]);

  // Whoever writes wants to see it, however far up they were reading.
  const [written] = useState(() => new Set(outbox.map(({ externalId }) => externalId)));
  useEffect(() => {
    if (outbox.every(({ externalId }) => written.has(externalId))) return;
    for (const { externalId } of outbox) written.add(externalId);
    void list.current?.scrollToEnd({ animated: !still && sight.followsEnd.get() });
  }, [outbox, written, sight, still]);

  const renderItem = ({ item }: { item: ChatTimelineItem }) =>
    item.kind === 'day' ? (
      <DaySeparator label={item.label} />
    ) : (
      <ChatItemView
        entry={item.entry}
        turnStart={item.turnStart}
        time={item.time}
        members={members}
        hasArrived={arrived.has(item.key) && !heirs.has(item.key)}
        entrances={entrances}
        onFeedback={askFeedback}
      />
    );

  return (
    <View testID="chat-list" style={styles.fill}>
      <LongList
        ref={list}
        data={items}
        keyExtractor={keyOf}
        getItemType={typeOf}
        renderItem={renderItem}
        estimatedItemSize={90}
        ListFooterComponent={
          <View style={styles.foot}>
            <OutboxMessages items={outbox} timeZone={timeZone} />
            {thinking && <ThinkingRow thinking={thinking} />}
          </View>
        }
        initialScrollAtEnd
        alignItemsAtEnd
        maintainScrollAtEnd={{ animated: !still }}
        maintainVisibleContentPosition={KEEP_PLACE}
        alwaysRender={{ keys: kept }}
        onStartReached={loadOlder}
        onStartReachedThreshold={0.5}
        onUserScroll={giveUp}
        viewabilityConfigCallbackPairs={sight.watchers}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
      />
      {fade}
      <AwaitingPill sight={sight} openIds={openIds} keys={items.map(keyOf)} onShow={reveal} />
      <FeedbackSheet deliveryId={feedbackId} onClose={() => askFeedback(null)} />
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  foot: { paddingBottom: spacing.sm },
});
