/*
 * Holds the small parts from which the rows of card actions are built: a round button, a tick and
 * a caption, with the styles they share. The parts keep no state and take their colours from the
 * caller or the theme.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import type { ChatDeliveryActionRequest } from '@/contracts/chat/deliveryActions';
import { fontFamily, radius, text, useThemeColor } from '@/design';
import { CheckIcon } from '@/design/icons';
import { PressScale } from '@/ui/primitives/PressScale';
import { useAnswerStop } from '../../../turn';

export type ActionsProps = {
  pending: boolean;
  /**
   * Returns nothing to the buttons. They learn about progress from `pending` alone.
   */
  run: (request: ChatDeliveryActionRequest) => void;
};

type CircleProps = {
  label: string;
  size: number;
  disabled: boolean;
  onPress: () => void;
  style: StyleProp<ViewStyle>;
  children: ReactNode;
};

/**
 * The touch area is extended to at least 44: a size of 40 gets 2 on each side, and one of 54 gets
 * 0, as the difference would be negative. The caller's style comes after the size and can override
 * it, while dimming comes last.
 */
export function CircleButton({ label, size, disabled, onPress, style, children }: CircleProps) {
  return (
    <PressScale
      to={0.92}
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-disabled={disabled}
      disabled={disabled}
      hitSlop={Math.max(0, (44 - size) / 2)}
      onPress={onPress}
      style={[
        actionStyles.round,
        { width: size, height: size },
        style,
        disabled && actionStyles.dimmed,
      ]}
    >
      {children}
    </PressScale>
  );
}

export function TickDisc({ fill, color }: { fill: string; color: string }) {
  return (
    <View style={[actionStyles.round, styles.disc, { backgroundColor: fill }]}>
      <CheckIcon size={16} color={color} />
    </View>
  );
}

/**
 * The prop is renamed because `text` would hide the imported text styles.
 */
export function Caption({ text: words }: { text: string }) {
  const { label } = useThemeColor();
  return (
    <Text {...useAnswerStop()} style={[styles.caption, { color: label }]}>
      {words}
    </Text>
  );
}

/**
 * `round` sets no size, so each user has to add its own.
 */
export const actionStyles = StyleSheet.create({
  block: { gap: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  round: { borderRadius: radius.full, alignItems: 'center', justifyContent: 'center' },
  dimmed: { opacity: 0.5 },
});

const styles = StyleSheet.create({
  disc: { width: 26, height: 26 },
  caption: { ...text.body, flexGrow: 1, flexShrink: 1, fontFamily: fontFamily.textBold },
});
