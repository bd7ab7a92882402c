/*
 * Draws one line of a list of choices: a label, an optional detail on the right and a tick.
 * Selection comes in through `selected`, so the parent has to see to it that a single option is
 * ticked. A selected option also gets a background, and a pressed one is dimmed.
 */
import { StyleSheet, View } from 'react-native';
import { useThemeColor } from '@/design';
import { CheckIcon } from '@/design/icons';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { usePressed } from '@/ui/usePressed';
import { Choice } from './Choice';
import { formStyles } from './formStyles';

/**
 * Leave `detail` undefined to omit it; an empty string would still render a text element and its
 * gap.
 */
type Props = { label: string; detail?: string; selected: boolean; onPress?: () => void };

/** An option in a sheet's list, of which one is ticked. */
export function SheetOption({ label, detail, selected, onPress }: Props) {
  const palette = useThemeColor();
  const { pressed, pressHandlers } = usePressed();
  return (
    <Choice
      selected={selected}
      onPress={onPress}
      {...pressHandlers}
      style={[
        formStyles.block,
        formStyles.row,
        styles.option,
        selected && { backgroundColor: palette.tabActiveFill },
        pressed && styles.pressed,
      ]}
    >
      <ThemedText variant="bodyMedium" style={formStyles.fill}>
        {label}
      </ThemedText>
      {detail !== undefined && (
        <ThemedText style={{ color: palette.secondaryLabel }}>{detail}</ThemedText>
      )}
      <View style={styles.tick}>{selected && <CheckIcon size={20} color={palette.ink} />}</View>
    </Choice>
  );
}

/**
 * `tick` has its width even when empty, so details line up down the list and nothing shifts when
 * the selection moves.
 */
const styles = StyleSheet.create({
  option: { minHeight: 50 },
  pressed: { opacity: 0.6 },
  tick: { width: 20 },
});
