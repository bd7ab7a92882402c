import { StyleSheet, Text, useWindowDimensions } from 'react-native';
import { fontFamily, useThemeColor } from '@/design';
import { Appear } from './Appear';

type Props = { title: string; subtitle?: string; center?: boolean; step?: number };

export function EntryTitle({ title, subtitle, center = false, step }: Props) {
  const { label, secondaryLabel } = useThemeColor();
  const { width } = useWindowDimensions();
  const align = center && styles.center;
  // On a narrow phone «возвращением» would be broken in two.
  const fontSize = Math.min(40, width / 9.75);
  return (
    <Appear step={step} style={styles.block}>
      <Text
        accessibilityRole="header"
        maxFontSizeMultiplier={1.3}
        style={[styles.title, { color: label, fontSize }, align]}
      >
        {typeset(title)}
      </Text>
      {subtitle ? (
        <Text style={[styles.subtitle, { color: secondaryLabel }, align]}>{typeset(subtitle)}</Text>
      ) : null}
    </Appear>
  );
}

/** No line ends with a lonely «в» or begins with a dash: in letters this large it shows. */
const typeset = (text: string) =>
  text.replace(/(?<=^|\s)(\S{1,2})\s/g, '$1\u00A0').replace(/\s—/g, '\u00A0—');

const styles = StyleSheet.create({
  block: { marginTop: 14, gap: 10 },
  title: {
    lineHeight: 44,
    fontFamily: fontFamily.displaySemi,
    letterSpacing: -1.4,
  },
  subtitle: { fontSize: 15, lineHeight: 20, fontFamily: fontFamily.text },
  center: { textAlign: 'center' },
});
