/*
 * Draws one purchase to buy: a check box at the left, and a body with title, details, related
 * record, lock and author. Normally these are two stops, one that ticks and one that opens the
 * purchase. With `isOneStop` the body ticks as well, and opening moves to a long press and a
 * screen reader action. The row keeps no state: a press calls back with the id, and the new look
 * arrives through `isTicked`.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { Purchase } from '@/contracts/lists';
import type { FamilyMember } from '@/contracts/members';
import { RECORD_LABELS } from '@/contracts/rules/recordLabels';
import { fontFamily, memberColorByKey, memberPalette, spacing, useThemeColor } from '@/design';
import { LockIcon } from '@/design/icons';
import type { NextRow } from '@/ui/lists/useNextRow';
import { pressBySpace } from '@/ui/pressBySpace';
import { Press } from '@/ui/primitives/Press';
import { PersonDot } from '@/ui/records/PersonDot';
import { spokenRecord } from '@/ui/records/spokenRecord';
import { dividable } from '@/ui/softHyphens';
import { readerActions } from '@/ui/spoken/readerActions';
import { CheckBox } from '@/ui/tasks/CheckBox';
import { typesetNarrow } from '@/ui/typeset';
import { purchaseForRecordLabel } from './purchaseLabels';

/** «2 л» fits beside the title. A sentence there would break the title's words. */
const SHORT_DETAILS = 12;

type Props = {
  purchase: Purchase;
  /** The author, unless it is the current member. */
  foreignAuthor?: FamilyMember;
  /** Bought, or about to be, but still in its place. */
  isTicked: boolean;
  /**
   * Only enlarges the row and its title. What a press does depends on `isOneStop`.
   */
  shopping: boolean;
  /** The whole row is the check box: in the shop, and for screen readers, as a single stop. */
  isOneStop: boolean;
  noteStop: NextRow['noteStop'];
  /**
   * The title goes along with the id, so the receiver needn't look the purchase up.
   */
  onBuy: (id: string, title: string) => void;
  /** Unticks the purchase while its row is still there. */
  onChangeMind: (id: string, title: string) => void;
  onOpen: (id: string) => void;
};

/**
 * Skips rendering while the props are the same, which needs stable callbacks and an unchanged
 * `purchase` object from the caller.
 */
export const PurchaseRow = memo(function PurchaseRow(props: Props) {
  const { purchase, foreignAuthor, isTicked, shopping, isOneStop, noteStop, onOpen } = props;
  const { id, title, details, forRecord } = purchase;
  const palette = useThemeColor();
  const open = () => onOpen(id);
  // Picks the callback by what the row shows now: a ticked row takes the tick back, an unticked
  // one buys. Both the check box and the one-stop body use it, so they can't disagree.
  const toggle = () => (isTicked ? props.onChangeMind : props.onBuy)(id, title);
  // One phrase for the whole body, since its label replaces the texts inside for screen readers.
  // What is only drawn, such as the author's dot, therefore has to be passed in here.
  const spoken = spokenRecord({
    title,
    details: [details, forRecord && purchaseForRecordLabel(forRecord)],
    people: foreignAuthor && [{ name: foreignAuthor.displayName }],
    marks: purchase,
  });
  // Names the body in the one-stop form only, where it has to say what the check box would have
  // said.
  const does = isTicked ? RECORD_LABELS.bought : RECORD_LABELS.markBought;
  // «2 л» has 3 letters and stands to the right of the title; 13 letters or more go on a line
  // below it. Missing details count as 0, but then `detailsText` is null and neither place shows
  // anything.
  const isShort = (details?.length ?? 0) <= SHORT_DETAILS;
  const detailsText = details ? (
    <Text style={[styles.details, { color: palette.secondaryLabel }]}>{details}</Text>
  ) : null;

  // In the one-stop form the check box is hidden from screen readers but still takes touches. The
  // long press is set only there, as a plain press already opens the purchase otherwise.
  return (
    <View style={[styles.row, shopping && styles.largeRow]}>
      <Press
        accessibilityRole="checkbox"
        aria-checked={isTicked}
        accessibilityLabel={`Куплено: ${title}`}
        // The row beside it does the same.
        importantForAccessibility={isOneStop ? 'no-hide-descendants' : 'auto'}
        onPress={toggle}
        {...pressBySpace(toggle)}
        style={styles.check}
      >
        <CheckBox done={isTicked} />
      </Press>
      <Press
        ref={(stop) => noteStop(id, stop)}
        accessibilityRole="button"
        accessibilityLabel={`${isOneStop ? does : 'Покупка'}: ${spoken}`}
        accessibilityHint={isOneStop ? undefined : 'Открыть и изменить'}
        {...(isOneStop && readerActions({ Изменить: open }))}
        onPress={isOneStop ? toggle : open}
        onLongPress={isOneStop ? open : undefined}
        style={({ pressed }) => [styles.body, pressed && styles.pressed]}
      >
        <View style={styles.texts}>
          <Text
            style={[
              styles.title,
              shopping && styles.largeTitle,
              { color: isTicked ? palette.tertiaryLabel : palette.label },
              isTicked && styles.ticked,
            ]}
            {...dividable(typesetNarrow(title), 'row')}
          />
          {!isShort && detailsText}
          {forRecord && (
            <Text numberOfLines={1} style={[styles.record, { color: palette.secondaryLabel }]}>
              {purchaseForRecordLabel(forRecord)}
            </Text>
          )}
        </View>
        {isShort && detailsText}
        {purchase.visibility === 'PRIVATE' && (
          <View accessibilityRole="image" accessibilityLabel="Только ты" style={styles.lock}>
            <LockIcon size={12} color={palette.secondaryLabel} />
          </View>
        )}
        {foreignAuthor && (
          <PersonDot
            name={foreignAuthor.displayName}
            color={memberColorByKey(memberPalette, foreignAuthor.colorKey)}
          />
        )}
      </Press>
    </View>
  );
});

/**
 * `check` has no height of its own: it stretches with the row, so at least 56 × 56 can be pressed,
 * or 56 × 72 in the large form. `minWidth: 0` on `texts` lets a long title wrap instead of pushing
 * out the lock and the dot.
 */
const styles = StyleSheet.create({
  row: { minHeight: 56, flexDirection: 'row' },
  largeRow: { minHeight: 72 },
  /** The whole left end of the row: no tap falls between the box and the title. */
  check: { width: 56, paddingLeft: spacing.md, justifyContent: 'center' },
  body: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingVertical: 9,
    paddingRight: spacing.md,
  },
  pressed: { opacity: 0.6 },
  texts: { flex: 1, minWidth: 0, gap: 1 },
  title: { fontFamily: fontFamily.textSemi, fontSize: 17, lineHeight: 22 },
  largeTitle: { fontSize: 20, lineHeight: 26 },
  ticked: { textDecorationLine: 'line-through' },
  record: { fontFamily: fontFamily.textMedium, fontSize: 13, lineHeight: 17 },
  details: { fontFamily: fontFamily.textMedium, fontSize: 15, lineHeight: 20 },
  lock: { width: 14, height: 14, alignItems: 'center', justifyContent: 'center' },
});
