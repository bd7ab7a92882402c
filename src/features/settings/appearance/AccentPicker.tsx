/*
 * Draws one round swatch for each accent colour and reports the tapped one. It holds no state: the
 * ring follows `value`, so it moves when the parent passes the new accent back.
 */
import { StyleSheet, View } from 'react-native';
import { type AccentKey, accentSwatches, radius, useThemeColor } from '@/design';
import { Radio } from '@/ui/primitives/Radio';
import { Block } from './Block';

/**
 * The order of the keys in `accentSwatches` is the order on the screen. The cast is needed because
 * `Object.keys` returns plain strings.
 */
const ACCENTS = Object.keys(accentSwatches) as AccentKey[];

type Props = { value: AccentKey; onChange: (accent: AccentKey) => void };

export function AccentPicker({ value, onChange }: Props) {
  const { ink } = useThemeColor();
  return (
    <Block label="АКЦЕНТ — ГЛАВНАЯ КНОПКА И «СЕЙЧАС»" index={3}>
      <View accessibilityRole="radiogroup" accessibilityLabel="Акцент" style={styles.row}>
        {ACCENTS.map((accent) => {
          const { name, fill } = accentSwatches[accent];
          // The ring keeps its border when unchecked and only turns transparent, so choosing a
          // colour doesn't resize the dot.
          const checked = accent === value;
          return (
            <Radio
              key={accent}
              accessibilityLabel={name}
              checked={checked}
              onPress={() => onChange(accent)}
              style={[styles.ring, { borderColor: checked ? ink : 'transparent' }]}
            >
              <View style={[styles.dot, { backgroundColor: fill }]} />
            </Radio>
          );
        })}
      </View>
    </Block>
  );
}

/**
 * The dot fills what the ring leaves: 52 minus two borders of 2.5 and two paddings of 4 makes 39.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10 },
  ring: { width: 52, height: 52, padding: 4, borderWidth: 2.5, borderRadius: radius.full },
  dot: { flex: 1, borderRadius: radius.full },
});
