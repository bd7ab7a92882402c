/*
 * Switches one pill between typing and recording. Typed text lives in the composer's store, and
 * `submit` passes it on from there, while `voice` decides when the recording row takes the place
 * of the button, field and send slot. The composer asks for focus by changing `focusSignal`, so
 * code elsewhere can focus the field without holding its ref. The captions stay mounted below the
 * pill in both states.
 */
import { useIsFocused } from 'expo-router';
import { useRef } from 'react';
import {
  Keyboard,
  StyleSheet,
  type TextInputInstance,
  View,
  type ViewInstance,
} from 'react-native';
import Animated from 'react-native-reanimated';
import { useStorePart } from '@/data/stores/createStore';
import { spacing, useThemeColor } from '@/design';
import { CameraIcon } from '@/design/icons';
import { isMicrophoneInUse } from '@/ui/media/voice/inlineVoice';
import { useInlineVoice } from '@/ui/media/voice/useInlineVoice';
import { useVoiceRecorder } from '@/ui/media/voice/useVoiceRecorder';
import { useFades } from '@/ui/motion/useFades';
import { PressScale } from '@/ui/primitives/PressScale';
import { useReadFirst } from '@/ui/spoken/useReadFirst';
import { useOnChange } from '@/ui/useOnChange';
import type { Composer } from './createComposer';
import { InputCaptions } from './InputCaptions';
import { MessageField } from './MessageField';
import { PillShell } from './PillShell';
import { RecordingRow } from './RecordingRow';
import { SendSlot } from './SendSlot';
import { toBeginning } from './toBeginning';

type Props = { composer: Composer; placeholder: string; onCamera: () => void };

/** The input for text and voice messages, with the captions below it. */
export function ChatInput({ composer, placeholder, onCamera }: Props) {
  const { tertiaryLabel } = useThemeColor();
  const recorder = useVoiceRecorder();
  const voice = useInlineVoice(recorder);
  const field = useRef<TextInputInstance>(null);
  const fades = useFades(150, 100);
  const microphone = useReadFirst<ViewInstance>(voice.readerBack);

  const focusSignal = useStorePart(composer.state, (state) => state.focusSignal);
  useOnChange(focusSignal, () => {
    // Android's back button hides the keyboard but not the focus, and `focus` then does nothing.
    if (!Keyboard.isVisible()) field.current?.blur();
    field.current?.focus();
    // Read from the store when the signal arrives, so `isWhole` needs no subscription. It comes
    // after `focus`, as it works on the field that has just been focused.
    if (field.current && composer.state.get().isWhole) toBeginning(field.current);
  });

  // Another screen covers the chat: the microphone must not go on recording unseen.
  useOnChange(useIsFocused(), (isOnTop) => {
    // Phases that don't use the microphone are left alone, so leaving the chat doesn't cancel
    // them.
    if (!isOnTop && isMicrophoneInUse(voice.phase)) voice.cancel();
  });

  // Takes the text at the time of the press. This component therefore doesn't subscribe to it, and
  // typing re-renders `MessageField` instead of the whole input.
  const submit = () => composer.submit(composer.state.get().text);

  // The blur has to come first: once `voice.recording` is true, the row with the field is
  // unmounted and the ref no longer points to it.
  const beginVoice = () => {
    field.current?.blur();
    voice.begin();
  };

  return (
    <View style={styles.input}>
      <PillShell isRecording={voice.recording} level={recorder.level}>
        {voice.recording ? (
          <RecordingRow voice={voice} recorder={recorder} />
        ) : (
          <Animated.View {...fades} style={styles.row}>
            <PressScale
              to={0.92}
              accessibilityRole="button"
              accessibilityLabel="Фото"
              onPress={onCamera}
              style={styles.camera}
            >
              <CameraIcon size={22} color={tertiaryLabel} />
            </PressScale>
            <MessageField
              ref={field}
              composer={composer}
              placeholder={placeholder}
              onSubmit={submit}
            />
            <SendSlot ref={microphone} composer={composer} onSubmit={submit} onVoice={beginVoice} />
          </Animated.View>
        )}
      </PillShell>
      <InputCaptions composer={composer} voice={voice} />
    </View>
  );
}

/**
 * The row fills the pill absolutely, as the recording row does, so the two can overlap during a
 * fade instead of pushing each other aside. The 44-point buttons leave about 6 points above and
 * below in the 56-point pill, which matches the side padding.
 */
const styles = StyleSheet.create({
  input: { gap: spacing.xs, marginHorizontal: spacing.md },
  row: {
    ...StyleSheet.absoluteFill,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 6,
  },
  camera: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
