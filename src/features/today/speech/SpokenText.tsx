import { StyleSheet, Text } from 'react-native';
import { truncateUnits } from '@/contracts/chat/truncate';
import { fontFamily, text as textStyles, useThemeColor } from '@/design';
import { typeset } from '@/ui/typeset';
import { LARGEST_FONT_SCALE } from './bubbleSize';
import { SPEECH } from './limits';
import { useTyped } from './useTyped';

/** Types itself out. What is still to come already has its place, so that nothing ever moves. */
export function SpokenText({ text }: { text: string }) {
  const { label } = useThemeColor();
  const typed = useTyped(text);
  const isTyping = typed < text.length;

  return (
    <Text
      // A screen reader would begin anew at every letter: it gets the text once, when it stands.
      aria-hidden={isTyping}
      accessibilityLabel={text}
      numberOfLines={SPEECH.maxLines}
      maxFontSizeMultiplier={LARGEST_FONT_SCALE}
      style={[textStyles.bodyMedium, { color: isTyping ? 'transparent' : label }]}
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
