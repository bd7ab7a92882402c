import { StyleSheet, Text, useWindowDimensions } from 'react-native';
import { fontFamily, useThemeColor } from '@/design';
import { COLUMN_MAX } from '@/ui/barMetrics';
import { Appear } from '@/ui/screen/Appear';
import { ReadFirst } from '@/ui/spoken/ReadFirst';
import { SpokenText } from '@/ui/spoken/SpokenText';
import { useSpokenChange } from '@/ui/spoken/useSpokenChange';
import { typeset, typesetSmall } from '@/ui/typeset';
import { titleSize } from './titleSize';

type Props = {
  title: string;
  subtitle?: string;
  center?: boolean;
  step?: number;
  /** The field below takes the focus, also the screen reader's, so the title is announced. */
  beforeField?: boolean;
};

export function EntryTitle({ title, subtitle, center = false, step, beforeField }: Props) {
  const { label, secondaryLabel } = useThemeColor();
  const { width } = useWindowDimensions();
  const align = center && styles.center;
  const words = typeset(title);
  const fontSize = titleSize(words, Math.min(width, COLUMN_MAX));
  const Title = beforeField ? SpokenText : ReadFirst;
  // Announces a subtitle that changes when the service answers.
  const news = useSpokenChange(subtitle ?? null);

  return (
    <Appear index={step} style={styles.block}>
      <Title
        accessibilityRole="header"
        // The title is large already. Any larger, and long words would break in two.
        maxFontSizeMultiplier={1}
        style={[styles.title, { color: label, fontSize, lineHeight: fontSize + 4 }, align]}
      >
        {words}
      </Title>
      {subtitle ? (
        <Text {...news} style={[styles.subtitle, { color: secondaryLabel }, align]}>
          {typesetSmall(subtitle)}
        </Text>
      ) : null}
    </Appear>
  );
}

const styles = StyleSheet.create({
  block: { marginTop: 14, gap: 10 },
  title: {
    fontFamily: fontFamily.displaySemi,
    letterSpacing: -1.4,
  },
  subtitle: { fontSize: 15, lineHeight: 20, fontFamily: fontFamily.text },
  center: { textAlign: 'center' },
});
