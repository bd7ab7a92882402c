import type { RefObject } from 'react';
import {
  StyleSheet,
  TextInput,
  type TextInputInstance,
  useWindowDimensions,
  View,
} from 'react-native';
import { fontFamily, useThemeColor } from '@/design';
import type { ComposerPreset } from '@/time/recordForm/draft';
import { BAR_HEIGHT } from '@/ui/barMetrics';
import { noRing } from '@/ui/noRing';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { useTyped } from './typed';
import { useFirstFocus } from './useFirstFocus';

const INSET = 22;
const PROMPT = 'Напиши или спроси…';
const SHORT_PROMPT = 'Напиши…';
/** In a narrower window, the long prompt would be cut off. */
const ROOMY = 390;
const PRESET_PROMPTS = { task: 'Что сделать?', event: 'Что за событие?' };

type Props = {
  ref: RefObject<TextInputInstance | null>;
  presetKind?: ComposerPreset['kind'];
  editable: boolean;
  /** False if the field returns after a recording only to fade out: the keyboard would jump up. */
  takesFocus: boolean;
  onType: (text: string) => void;
  onSubmit: () => void;
};

export function LineInput({ ref, presetKind, editable, takesFocus, onType, onSubmit }: Props) {
  const palette = useThemeColor();
  const text = useTyped(({ text }) => text);
  const { width, fontScale } = useWindowDimensions();
  const question = width / fontScale < ROOMY ? SHORT_PROMPT : PROMPT;
  const prompt = presetKind ? PRESET_PROMPTS[presetKind] : question;

  return (
    <View style={styles.words}>
      {text === '' && <Prompt text={prompt} />}
      <TextInput
        ref={ref}
        value={text}
        onChangeText={onType}
        onSubmitEditing={onSubmit}
        {...useFirstFocus(ref, takesFocus)}
        editable={editable}
        accessibilityLabel={PROMPT}
        cursorColor={palette.ink}
        autoComplete="off"
        returnKeyType="send"
        submitBehavior="submit"
        // The same for browsers.
        blurOnSubmit={false}
        style={[styles.letters, styles.input, { color: palette.label }]}
      />
    </View>
  );
}

/** On a narrow phone, a native placeholder would be cut off in the middle of a letter. */
function Prompt({ text }: { text: string }) {
  const { tertiaryLabel } = useThemeColor();
  return (
    <View aria-hidden pointerEvents="none" style={styles.prompt}>
      <ThemedText
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.8}
        style={[styles.letters, { color: tertiaryLabel }]}
      >
        {text}
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  words: { flex: 1 },
  letters: { fontSize: 17, lineHeight: 22, fontFamily: fontFamily.text, letterSpacing: -0.3 },
  input: { height: BAR_HEIGHT, paddingLeft: INSET, paddingRight: 8, ...noRing },
  /** May reach into the empty margin of the microphone. */
  prompt: { ...StyleSheet.absoluteFill, left: INSET, right: -10, justifyContent: 'center' },
});
