/*
 * Offers a rail of chips for as long as the input is empty. The composer's text decides whether
 * there is a rail, and the two props decide which one: replies come first, and starters need
 * `mayStart`. A tapped chip goes back to the same composer, either sent at once or put into the
 * input to be completed.
 */
import { ScrollView, StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { useStorePart } from '@/data/stores/createStore';
import { cardRailRoom, fontFamily, radius, shadows, spacing, useThemeColor } from '@/design';
import { useFades } from '@/ui/motion/useFades';
import { PressScale } from '@/ui/primitives/PressScale';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { CHAT_SUGGESTIONS, type ChatSuggestion } from '../../model/suggestions';
import type { Composer } from './createComposer';

type Props = { composer: Composer; replies: readonly ChatSuggestion[]; mayStart: boolean };

/** Shown above the empty input: answers to Тамиро's question, or else ways to start. */
export function DockSuggestions({ composer, replies, mayStart }: Props) {
  // Selects a boolean, so the rail re-renders when the input becomes empty or stops being so, not
  // on each keystroke. Spaces count as text here: they hide the chips, although `SendSlot` still
  // shows the microphone.
  const isEmpty = useStorePart(composer.state, ({ text }) => text === '');
  const pick = ({ text, send }: ChatSuggestion) =>
    send ? composer.submit(text) : composer.fill(text);

  if (!isEmpty) return null;
  if (replies.length > 0) {
    return <Suggestions key="answers" chips={replies} areAnswers onPick={pick} />;
  }
  // The keys differ, so a change from answers to starters mounts a new rail with its own fade and
  // scroll position.
  return mayStart ? <Suggestions key="starters" chips={CHAT_SUGGESTIONS} onPick={pick} /> : null;
}

type RailProps = {
  chips: readonly ChatSuggestion[];
  /**
   * Changes the colours and the spoken name. What a tap does depends on the chip's `send`.
   */
  areAnswers?: boolean;
  onPick: (chip: ChatSuggestion) => void;
};

function Suggestions({ chips, areAnswers = false, onPick }: RailProps) {
  const palette = useThemeColor();
  const fades = useFades(180, 120);
  const look = areAnswers
    ? { backgroundColor: palette.accentSoft }
    : { backgroundColor: palette.surface, ...shadows.card };
  // Screen readers hear the full `text`, not the short label. A chip with the text «Да» is read as
  // «Ответить: Да» among the answers; among the starters it is «Да» if it sends at once, else
  // «Начать: Да».
  const nameOf = ({ text, send }: ChatSuggestion) =>
    areAnswers ? `Ответить: ${text}` : send ? text : `Начать: ${text}`;

  // With `keyboardShouldPersistTaps`, a tap reaches the chip while the keyboard is open, instead
  // of being spent on closing it. The label is the key, so labels must be unique within a rail.
  return (
    <Animated.View {...fades}>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="always"
        style={cardRailRoom.scroll}
        contentContainerStyle={[styles.rail, cardRailRoom.content]}
      >
        {chips.map((chip) => (
          <PressScale
            key={chip.label}
            to={0.95}
            haptic
            hitSlop={3}
            accessibilityRole="button"
            accessibilityLabel={nameOf(chip)}
            onPress={() => onPick(chip)}
            style={[styles.chip, look]}
          >
            <ThemedText style={[styles.label, areAnswers && styles.answer]}>
              {chip.label}
            </ThemedText>
          </PressScale>
        ))}
      </ScrollView>
    </Animated.View>
  );
}

/**
 * A chip of the minimum height, 38, plus a `hitSlop` of 3 above and below makes a touch target of
 * 44.
 */
const styles = StyleSheet.create({
  rail: { gap: spacing.sm, paddingHorizontal: spacing.md },
  chip: {
    minHeight: 38,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: radius.full,
  },
  label: { fontSize: 13, lineHeight: 18, fontFamily: fontFamily.textSemi },
  answer: { fontFamily: fontFamily.textBold },
});
