/*
 * Renders the chat's small rounded buttons and the wrapping row that holds several of them. `kind`
 * decides the icon, its side and whether the pill is filled with ink, while `onCard` changes only
 * the background of pills that aren't primary. Neither component keeps state: a press goes to
 * `onPress`, and the caller sets `disabled` while presses shouldn't count.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { fontFamily, radius, spacing, useThemeColor } from '@/design';
import { ChevronLeftIcon, ChevronRightIcon, CloseIcon } from '@/design/icons';
import { PressScale } from '@/ui/primitives/PressScale';

type Props = {
  label: string;
  onPress: () => void;
  /**
   * `dismiss` has a cross and `back` a left chevron before the label, `open` a right chevron after
   * it. `primary` and `plain` have no icon. The default is `dismiss`, so a pill without a cross
   * has to name its kind.
   */
  kind?: 'primary' | 'plain' | 'dismiss' | 'back' | 'open';
  disabled?: boolean;
  /** Whether it is on a `ChatCard`, where it needs another background to be visible. */
  onCard?: boolean;
  accessibilityLabel?: string;
};

export function ChatPill({
  label,
  onPress,
  kind = 'dismiss',
  disabled = false,
  onCard = false,
  accessibilityLabel = label,
}: Props) {
  const palette = useThemeColor();
  const isPrimary = kind === 'primary';
  const ground = onCard ? palette.track : palette.surface;
  const icon = { size: 14, color: palette.secondaryLabel };

  return (
    <PressScale
      to={0.95}
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      aria-disabled={disabled}
      disabled={disabled}
      hitSlop={4}
      onPress={onPress}
      style={[
        styles.pill,
        { backgroundColor: isPrimary ? palette.ink : ground },
        disabled && styles.disabled,
      ]}
    >
      {kind === 'dismiss' && <CloseIcon {...icon} />}
      {kind === 'back' && <ChevronLeftIcon {...icon} />}
      <Text
        numberOfLines={1}
        style={[styles.label, { color: isPrimary ? palette.labelContrast : palette.label }]}
      >
        {label}
      </Text>
      {kind === 'open' && <ChevronRightIcon {...icon} />}
    </PressScale>
  );
}

export function ChatPills({ children }: { children: ReactNode }) {
  return <View style={styles.pills}>{children}</View>;
}

/**
 * A long label is cut to one line: the pill is at most as wide as its parent, and the text may
 * shrink beside the icon.
 */
const styles = StyleSheet.create({
  pills: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.sm },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 36,
    maxWidth: '100%',
    paddingHorizontal: 14,
    borderRadius: radius.full,
  },
  disabled: { opacity: 0.5 },
  label: { flexShrink: 1, fontSize: 13, lineHeight: 18, fontFamily: fontFamily.textBold },
});
