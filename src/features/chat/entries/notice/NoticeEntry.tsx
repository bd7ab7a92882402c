/*
 * Draws a notice in the chat in one of three shapes: a struck line once it is undone, a purchase
 * list with chips and buttons, or plain text with at most one link. The payload's reason picks
 * between the last two. Undoing goes from the button through `run` to `onUndone`, which sets state
 * in the parent, and this replaces the whole list with the struck line.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { NoticeItem } from '@/contracts/chat/notices';
import { fontFamily, useThemeColor } from '@/design';
import {
  kitExpandButtons,
  noticeItemText,
  noticeText,
  purchaseListHead,
} from '@/time/delivery/noticeWording';
import { heardAs } from '@/ui/spoken/heardAs';
import { SpokenText } from '@/ui/spoken/SpokenText';
import {
  AssistantText,
  AssistantTurn,
  ChatPill,
  ChatPills,
  EntryError,
  type EntryOf,
  type EntryProps,
  isOpen,
  LinkPill,
  ResolvedLine,
  sharedStyles,
  useEntryAction,
  useUndoAvailable,
} from '../../turn';
import { isAboutPurchases, purchasesOf, undoneText } from './purchaseNotice';

const MAX_CHIPS = 20;
const PURCHASES = { label: 'Открыть покупки', href: '/lists?tab=purchases' };
const NOTES = { label: 'Открыть заметки', href: '/lists?tab=notes' };

/** What Тамиро did with a message: added it to a list, or couldn't understand it. */
export function NoticeEntry({ entry, start }: EntryProps<'notice'>) {
  // Strikes the notice as soon as the undo is answered, without waiting for the history to bring
  // the status DONE.
  const [isUndone, setUndone] = useState(false);
  const { payload, status } = entry;
  // Undefined for a notice that isn't about purchases, and the struck line then reads «Не
  // добавлено».
  const items = purchasesOf(payload);

  if (isUndone || status === 'DONE') {
    return (
      <AssistantTurn start={start}>
        <ResolvedLine outcome="struck" text={undoneText(items)} />
      </AssistantTurn>
    );
  }
  // An empty array is truthy, so a purchase notice without items still comes here and keeps its
  // buttons, just without chips.
  if (items) {
    return (
      <AssistantTurn start={start}>
        <AssistantText>{purchaseListHead(payload)}</AssistantText>
        {items.length > 0 && <Chips items={items} />}
        <PurchaseActions entry={entry} items={items} onUndone={() => setUndone(true)} />
      </AssistantTurn>
    );
  }
  // Becomes false for any other reason, and then no pill is drawn.
  const list = isAboutPurchases(payload) ? PURCHASES : payload.reason === 'note_stored' && NOTES;
  return (
    <AssistantTurn start={start}>
      <AssistantText>{noticeText(payload)}</AssistantText>
      {list && (
        <ChatPills>
          <LinkPill {...list} />
        </ChatPills>
      )}
    </AssistantTurn>
  );
}

function Chips({ items }: { items: readonly NoticeItem[] }) {
  const { track, label } = useThemeColor();
  // Cut before the texts are joined, so the spoken label matches the chips: of 25 items, 20 are
  // shown and read, and the heading has to speak for the rest.
  const texts = items.slice(0, MAX_CHIPS).map(noticeItemText);
  return (
    // One stop for screen readers, instead of twenty on the way to the buttons.
    <View
      accessible
      accessibilityLabel={texts.join(', ')}
      {...heardAs(texts.join(', '))}
      style={sharedStyles.chipWrap}
    >
      {texts.map((text, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the texts may repeat, and their order never changes
        <Text key={index} style={[styles.chip, { backgroundColor: track, color: label }]}>
          {text}
        </Text>
      ))}
    </View>
  );
}

type ActionsProps = {
  entry: EntryOf<'notice'>;
  items: readonly NoticeItem[];
  onUndone: () => void;
};

function PurchaseActions({ entry, items, onUndone }: ActionsProps) {
  const { run, pending, error } = useEntryAction(entry);
  const isInTime = useUndoAvailable(entry.createdAt);
  // Set by the server's answer, as the undo can expire between drawing the button and the request.
  const [isTooLate, setTooLate] = useState(false);
  const [expanded, setExpanded] = useState<ReadonlySet<number>>(new Set());

  // Both results arrive as successful answers. Only a request that fails shows up in `error`.
  const undo = () =>
    run({ action: 'undo' }, ({ result }) => {
      if (result === 'undone') onUndone();
      if (result === 'expired') setTooLate(true);
    });
  // The index is marked only after the answer, so a failed request leaves its button in place. A
  // new Set is made because React skips an update that returns the same object.
  const expand = (index: number) =>
    run({ action: 'expand', recordIndex: index }, () =>
      setExpanded((last) => new Set(last).add(index)),
    );

  return (
    <>
      <ChatPills>
        <LinkPill {...PURCHASES} />
        {isOpen(entry) && isInTime && (
          <ChatPill
            label="Не надо"
            accessibilityLabel="Не надо — убрать из покупок"
            disabled={pending}
            onPress={undo}
          />
        )}
        {isOpen(entry) &&
          kitExpandButtons(items, expanded).map(({ index, label }) => (
            <ChatPill
              key={index}
              kind="plain"
              label={label}
              disabled={pending}
              onPress={() => expand(index)}
            />
          ))}
        {isTooLate && (
          <SpokenText variant="caption">Уже не отменить — с сохранения прошли сутки.</SpokenText>
        )}
      </ChatPills>
      <EntryError error={error} />
    </>
  );
}

/**
 * The radius is half the height of a one-line chip: 18 of line height and 8 of padding on both
 * sides make 34, and half of that is 17. Change these numbers together.
 */
const styles = StyleSheet.create({
  chip: {
    maxWidth: '100%',
    paddingVertical: 8,
    paddingHorizontal: 12,
    // Fully round ends on one line. A long name wraps, and the chip becomes a rounded card.
    borderRadius: 17,
    fontSize: 13,
    lineHeight: 18,
    fontFamily: fontFamily.textSemi,
  },
});
