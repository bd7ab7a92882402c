/*
 * Lays out the mascot beside a title and a smaller line. The mascot is decoration and hidden from
 * screen readers. Only `line` goes through `typesetSmall`; the title is shown as given.
 */
import { StyleSheet, View } from 'react-native';
import { useThemeColor } from '@/design';
import { Mascot } from '@/ui/mascot/Mascot';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { typesetSmall } from '@/ui/typeset';

type Props = { size: number; title: string; line: string };

/** The head of a card: Тамиро, and beside him what he knows. */
export function MascotSays({ size, title, line }: Props) {
  const { secondaryLabel } = useThemeColor();
  return (
    <View style={styles.head}>
      <View aria-hidden>
        <Mascot size={size} />
      </View>
      <View style={styles.texts}>
        <ThemedText variant="heading">{title}</ThemedText>
        <ThemedText variant="subhead" style={{ color: secondaryLabel }}>
          {typesetSmall(line)}
        </ThemedText>
      </View>
    </View>
  );
}

/**
 * `flex: 1` gives the texts the width left by the mascot, so long lines wrap instead of
 * overflowing.
 */
const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 2 },
});
