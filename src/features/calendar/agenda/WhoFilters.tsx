/*
 * Shows a sideways rail of chips that choose whose records the calendar lists: one for the whole
 * family, then one per member. It keeps no state: `value` decides which chip is selected, and a
 * press reports the new choice through `onChange`. For a screen reader the rail is a radio group
 * and the chips are its options.
 */
import { ScrollView, StyleSheet, Text } from 'react-native';
import {
  fontFamily,
  memberColorByKey,
  memberPalette,
  radius,
  spacing,
  useThemeColor,
} from '@/design';
import { PressScale } from '@/ui/primitives/PressScale';
import { asRadio } from '@/ui/primitives/Radio';
import type { Members } from '@/ui/records/entryPeople';
import { PersonDot } from '@/ui/records/PersonDot';
import { EVERYBODY } from '../model/days';

/**
 * Extends a chip's touch area above and below: 40 high plus 2 on each side gives 44. The rail pads
 * by the same amount and takes it back from its margins, so the gap above stays 12 + 2 = 14.
 */
const REACH = 2;

/**
 * `value` and the argument of `onChange` are a member's id or `EVERYBODY`.
 */
type Props = { members: Members; value: string; onChange: (who: string) => void };

export const WhoFilters = ({ members, value, onChange }: Props) => (
  <ScrollView
    horizontal
    showsHorizontalScrollIndicator={false}
    accessibilityRole="radiogroup"
    accessibilityLabel="Чьё расписание"
    style={styles.rail}
    contentContainerStyle={styles.chips}
  >
    <WhoChip label="Вся семья" selected={value === EVERYBODY} onPress={() => onChange(EVERYBODY)} />
    {[...members].map(([id, { displayName, colorKey }]) => (
      <WhoChip
        key={id}
        label={displayName}
        color={memberColorByKey(memberPalette, colorKey)}
        selected={value === id}
        onPress={() => onChange(id)}
      />
    ))}
  </ScrollView>
);

/**
 * Without a `color` the chip has no dot and keeps the wider left padding, as the family's chip
 * does.
 */
type ChipProps = { label: string; color?: string; selected: boolean; onPress: () => void };

function WhoChip({ label, color, selected, onPress }: ChipProps) {
  const palette = useThemeColor();
  return (
    <PressScale
      to={0.95}
      {...asRadio(selected, onPress)}
      accessibilityLabel={label}
      hitSlop={REACH}
      onPress={onPress}
      style={[
        styles.chip,
        color !== undefined && styles.withDot,
        { backgroundColor: selected ? palette.ink : palette.surface },
      ]}
    >
      {color !== undefined && <PersonDot name={label} color={color} size={32} />}
      <Text
        numberOfLines={1}
        style={[styles.label, { color: selected ? palette.labelContrast : palette.label }]}
      >
        {label}
      </Text>
    </PressScale>
  );
}

/**
 * `withDot` must follow `chip` in the style array, because its left padding of 5 replaces the 14.
 */
const styles = StyleSheet.create({
  // The padding belongs to the scroll view: a phone ignores touches outside of it.
  rail: { flexGrow: 0, marginTop: 14 - REACH, marginBottom: -REACH },
  chips: { gap: 6, paddingHorizontal: spacing.md, paddingVertical: REACH },
  chip: {
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingLeft: 14,
    paddingRight: 14,
    borderRadius: radius.full,
  },
  withDot: { paddingLeft: 5 },
  // One long name must not push the others off the screen.
  label: { maxWidth: 130, fontFamily: fontFamily.textBold, fontSize: 14, lineHeight: 18 },
});
