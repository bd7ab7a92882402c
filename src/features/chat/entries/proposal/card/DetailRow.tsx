/*
 * Draws one line of a card's details, an icon followed by text, in a plain and a tappable form.
 * Both forms leave the content to `RowFace`, so the text looks the same in either, and both tint
 * the background when `changed` is set. The tappable form falls back to a plain view without
 * `onPress` but keeps its size.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { radius, text as type, useThemeColor } from '@/design';
import { BellIcon, ChevronRightIcon } from '@/design/icons';
import { Press } from '@/ui/primitives/Press';
import { typesetSmall } from '@/ui/typeset';
import { usePressed } from '@/ui/usePressed';
import { sharedStyles } from '../../../turn';

export const DETAIL_ICON = 18;

type Props = {
  icon: ReactNode;
  text: string;
  /** Whether it differs from the previous card. */
  changed?: boolean;
  /**
   * Swaps the body style for subhead in the secondary colour.
   */
  quiet?: boolean;
  /** Shown before the text. */
  children?: ReactNode;
};

export function DetailRow({ changed, ...face }: Props) {
  const { accentSoft } = useThemeColor();
  return (
    <View style={[styles.row, changed && { backgroundColor: accentSoft }]}>
      <RowFace {...face} />
    </View>
  );
}

type ReminderProps = Omit<Props, 'icon' | 'children'> & { onPress?: () => void };

/**
 * The hooks run before the early return below, so their order stays the same when `onPress` comes
 * and goes between renders.
 */
export function ReminderRow({ onPress, changed, ...face }: ReminderProps) {
  const palette = useThemeColor();
  const { pressed, pressHandlers } = usePressed();
  const icon = <BellIcon size={DETAIL_ICON} color={palette.secondaryLabel} />;
  const ground = changed ? palette.accentSoft : undefined;
  // `tappable` comes after `row` to raise the minimum height from 38 to 44. It applies without
  // `onPress` too, so the line doesn't jump when it stops being a button.
  const look = [styles.row, styles.tappable, { backgroundColor: ground }];
  const content = (
    <>
      <RowFace icon={icon} {...face} />
      {/* Its space is always reserved, or the text would wrap differently during each action. */}
      <View style={styles.chevron}>
        {onPress && <ChevronRightIcon size={16} color={palette.chevron} />}
      </View>
    </>
  );

  // Screen readers would say a disabled button as «Напомню за час, отключено».
  if (!onPress)
    return (
      <View accessible style={look}>
        {content}
      </View>
    );
  // The pressed colour is last in the style array, so it covers the `changed` tint while a finger
  // is down.
  return (
    <Press
      accessibilityRole="button"
      accessibilityLabel={`${face.text} — изменить`}
      onPress={onPress}
      {...pressHandlers}
      style={[look, pressed && { backgroundColor: palette.track }]}
    >
      {content}
    </Press>
  );
}

/**
 * Children share a wrapping row with the text, so long text moves below them when the line is too
 * narrow.
 */
function RowFace({ icon, text, quiet, children }: Omit<Props, 'changed'>) {
  const { label, secondaryLabel } = useThemeColor();
  const look = quiet ? [type.subhead, { color: secondaryLabel }] : [type.body, { color: label }];
  return (
    <>
      {icon}
      <View style={[sharedStyles.flex, styles.words]}>
        {children}
        <Text style={[styles.text, look]}>{typesetSmall(text)}</Text>
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 38,
    paddingVertical: 7,
    paddingLeft: 14,
    paddingRight: 10,
    borderRadius: radius.lg,
    borderCurve: 'continuous',
  },
  tappable: { minHeight: 44 },
  chevron: { width: 16 },
  words: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 4 },
  text: { flexShrink: 1 },
});
