/*
 * Draws an open card: its records one after another, then a shared line for the family's usual
 * reminders, then the buttons passed as children. The payload first goes through
 * `useShownReminders`, and the rest of the render reads that result instead of `props.payload`.
 * The people and the eyebrow are worked out once per record and shared by the visible parts and
 * the spoken text. The card keeps no choices of its own: taps go up to the caller with a
 * `recordIndex`.
 */
import { Children, type ReactNode, use } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import type { CardPayload } from '@/contracts/chat/cards';
import { cardRecordVisibility } from '@/contracts/chat/cardVisibility';
import { withShownReminders } from '@/contracts/rules/reminderWording';
import type { Instant } from '@/contracts/rules/zonedTime';
import { useZoneHere } from '@/data/stores/useZoneHere';
import { radius, useThemeColor } from '@/design';
import type { FormMembers } from '@/ui/recordForm/members';
import { useKitLayout } from '@/ui/sheet/kit/useKitLayout';
import { VisibilityChip } from '@/ui/sheet/kit/VisibilityChip';
import { heardAs } from '@/ui/spoken/heardAs';
import { recordMembers, recordWhenParts } from '../../../model/cardRecord';
import { AnswerContext } from '../../../turn';
import { ReminderRow } from './DetailRow';
import { RecordDetails } from './RecordDetails';
import { RecordHero } from './RecordHero';
import { eyebrowOf, familyRemindersText, recordInWords } from './wording';

type Props = {
  payload: CardPayload;
  /**
   * Dates in the hero and in the spoken text are worded relative to this moment. The reminders are
   * checked against the device clock instead.
   */
  now: Instant;
  members: FormMembers;
  actionDisabled: boolean;
  onToggleVisibility?: (recordIndex: number) => void;
  onReminder?: (recordIndex: number) => void;
  /** The card's buttons. */
  children: ReactNode;
};

/** A hook, so that the clock is read on every render: React Compiler would memoise a plain call. */
const useShownReminders = (payload: CardPayload) => withShownReminders(payload, new Date());

export function ProposalCard(props: Props) {
  const { now, members, actionDisabled, onToggleVisibility, onReminder, children } = props;
  const { surface } = useThemeColor();
  const layout = useKitLayout();
  const { readerActions } = use(AnswerContext);
  const card = useShownReminders(props.payload);
  const here = useZoneHere();

  const familyNote = familyRemindersText(card);
  // A null `reminderOffsetsMin` means that the record follows the family's reminders. The shared
  // line stands for all such records, but a tap on it opens the first: with offsets `[60]`, null,
  // null that is the second record.
  const follower = card.records.find((record) => record.reminderOffsetsMin === null);
  // Gives undefined when there is no handler or an action is running. `ReminderRow` then draws a
  // plain line without a chevron.
  const reminderTap = (recordIndex: number) =>
    onReminder && !actionDisabled ? () => onReminder(recordIndex) : undefined;

  // `Children.toArray` drops null and booleans, so buttons that are all switched off by conditions
  // don't leave an empty padded block at the bottom.
  return (
    <Animated.View layout={layout} style={[styles.card, { backgroundColor: surface }]}>
      {card.records.map((record, position) => {
        // Keys and callbacks use `recordIndex`, the record's own number. `position` is only the
        // place in this list and serves the eyebrow and the gap, so don't pass it to a handler.
        const { recordIndex } = record;
        // `values()` is called anew for each record, because a Map's iterator can be walked only
        // once.
        const people = recordMembers(record, members.values());
        const eyebrow = eyebrowOf(record, position, card.records.length);
        const spoken = recordInWords(record, eyebrow, card.timezone, now, here);
        return (
          <View
            key={recordIndex}
            accessible
            role="group"
            accessibilityLabel={spoken}
            {...heardAs(spoken)}
            {...readerActions}
            style={[styles.record, position > 0 && styles.apart]}
          >
            <RecordHero
              record={record}
              eyebrow={eyebrow}
              people={people}
              when={recordWhenParts(record, card.timezone, now, here)}
            >
              <VisibilityChip
                tone="surface"
                onlyMine={cardRecordVisibility(card, record) === 'PRIVATE'}
                disabled={actionDisabled}
                onToggle={onToggleVisibility && (() => onToggleVisibility(recordIndex))}
              />
            </RecordHero>
            <RecordDetails
              record={record}
              card={card}
              people={people}
              onReminder={reminderTap(recordIndex)}
            />
          </View>
        );
      })}
      {familyNote !== null && follower && (
        <ReminderRow quiet text={familyNote} onPress={reminderTap(follower.recordIndex)} />
      )}
      {Children.toArray(children).length > 0 && <View style={styles.actions}>{children}</View>}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  card: { padding: 6, gap: 2, borderRadius: radius.xl, borderCurve: 'continuous' },
  record: { gap: 2 },
  apart: { marginTop: 4 },
  actions: { gap: 10, padding: 6 },
});
