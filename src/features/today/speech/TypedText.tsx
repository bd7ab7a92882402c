import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { truncateUnits } from '@/contracts/chat/truncate';
import { fontFamily, text as textStyles, useThemeColor } from '@/design';
import { typeset } from '@/ui/typeset';
import { LARGEST_FONT_SCALE, WORDS_MAX_H } from './bubbleSize';
import { useTyped } from './useTyped';

/** This size ignores the phone's font scale, because there is no room left. */
const SMALLEST = { fontSize: 12, lineHeight: 15, scale: 1 };

/** The font shrinks before the text is cut. */
const SIZES = [
  { fontSize: 15, lineHeight: 20, scale: LARGEST_FONT_SCALE },
  { fontSize: 13, lineHeight: 17, scale: LARGEST_FONT_SCALE },
  SMALLEST,
];

/** Types the text letter by letter. The rest is laid out invisibly, so that nothing moves. */
export function TypedText({ text }: { text: string }) {
  const { label } = useThemeColor();
  const typed = useTyped(text);
  const [step, setStep] = useState(0);
  const { scale, ...size } = SIZES[step] ?? SMALLEST;
  const isSmallest = step === SIZES.length - 1;
  const isTyping = typed < text.length;

  return (
    <Text
      // Hidden while typing, or a screen reader would start again with every letter.
      aria-hidden={isTyping}
      accessibilityLabel={text}
      numberOfLines={isSmallest ? WORDS_MAX_H / SMALLEST.lineHeight : undefined}
      maxFontSizeMultiplier={scale}
      onLayout={({ nativeEvent: { layout } }) => {
        if (layout.height > WORDS_MAX_H && !isSmallest) setStep(step + 1);
      }}
      style={[textStyles.bodyMedium, size, { color: isTyping ? 'transparent' : label }]}
    >
      {runsOf(typeset(text)).map(({ run, start }) => {
        const shown = truncateUnits(run, Math.max(0, typed - start));
        return (
          <Text key={start} style={run.startsWith('«') && styles.title}>
            <Text style={{ color: label }}>{shown}</Text>
            {run.slice(shown.length)}
          </Text>
        );
      })}
    </Text>
  );
}

/** «Напоминаю: «Бассейн».» → «Напоминаю: », ««Бассейн»», «.» */
function runsOf(text: string) {
  let end = 0;
  return text
    .split(/(«[^»]*»)/)
    .filter((run) => run !== '')
    .map((run) => {
      const start = end;
      end += run.length;
      return { run, start };
    });
}

const styles = StyleSheet.create({
  title: { fontFamily: fontFamily.textBold },
});
