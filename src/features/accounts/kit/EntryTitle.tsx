import { StyleSheet, Text } from 'react-native';
import { fontFamily, useThemeColor } from '@/design';
import { Appear } from './Appear';

type Props = { title: string; subtitle?: string; center?: boolean; step?: number };

export function EntryTitle({ title, subtitle, center = false, step }: Props) {
  const { label, secondaryLabel } = useThemeColor();
  const align = center && styles.center;
  return (
    <Appear step={step} style={styles.block}>
      <Text
        accessibilityRole="header"
        maxFontSizeMultiplier={1.3}
        style={[styles.title, { color: label }, align]}
      >
        {withoutOrphans(title)}
      </Text>
      {subtitle ? (
        <Text style={[styles.subtitle, { color: secondaryLabel }, align]}>{subtitle}</Text>
      ) : null}
    </Appear>
  );
}

/** Keeps «в» and «с» on the line of their word: in letters this large it shows. */
const withoutOrphans = (title: string) => title.replace(/(?<=^|\s)(\S{1,2})\s/g, '$1\u00A0');

const styles = StyleSheet.create({
  block: { marginTop: 14, gap: 10 },
  title: {
    fontSize: 40,
    lineHeight: 44,
    fontFamily: fontFamily.displaySemi,
    letterSpacing: -1.4,
  },
  subtitle: { fontSize: 15, lineHeight: 20, fontFamily: fontFamily.text },
  center: { textAlign: 'center' },
});
