/*
 * Gives sending and recording one button, chosen by whether the composer's text has any words. The
 * press action, the spoken label and the icon follow the same boolean, so they can't disagree.
 */
import type { Ref } from 'react';
import { StyleSheet, type ViewInstance } from 'react-native';
import Animated from 'react-native-reanimated';
import { useStorePart } from '@/data/stores/createStore';
import { radius, useThemeColor } from '@/design';
import { MicIcon, SendIcon } from '@/design/icons';
import { useFades } from '@/ui/motion/useFades';
import { PressScale } from '@/ui/primitives/PressScale';
import type { Composer } from './createComposer';
import { useIsSending } from './useChatComposer';

type Props = {
  ref?: Ref<ViewInstance>;
  composer: Composer;
  onSubmit: () => void;
  onVoice: () => void;
};

/** The send button, which is a microphone while there is no text. */
export function SendSlot({ ref, composer, onSubmit, onVoice }: Props) {
  const { accent, accentContrast } = useThemeColor();
  // Trimmed, unlike the check in `DockSuggestions`: with «  » in the input the button still
  // records, since the composer wouldn't send blank text.
  const hasWords = useStorePart(composer.state, ({ text }) => text.trim() !== '');
  // Blocks both roles, so a recording can't be started from here while a text message is on its
  // way.
  const isSending = useIsSending(composer);
  const fades = useFades(150, 80);

  // The key gives each icon its own mount, which lets the old one fade out as the new one fades
  // in. The button itself stays mounted and keeps its ref.
  return (
    <PressScale
      ref={ref}
      to={0.92}
      accessibilityRole="button"
      accessibilityLabel={hasWords ? 'Отправить' : 'Голосовое сообщение'}
      aria-disabled={isSending}
      disabled={isSending}
      onPress={hasWords ? onSubmit : onVoice}
      style={[styles.slot, { backgroundColor: accent }, isSending && styles.dimmed]}
    >
      <Animated.View key={hasWords ? 'arrow' : 'microphone'} {...fades} style={styles.icon}>
        {hasWords ? (
          <SendIcon size={22} color={accentContrast} />
        ) : (
          <MicIcon size={20} color={accentContrast} />
        )}
      </Animated.View>
    </PressScale>
  );
}

/**
 * Absolute icons overlap during that change instead of standing side by side. They ignore touches,
 * so the press goes to the button.
 */
const styles = StyleSheet.create({
  slot: { width: 44, height: 44, borderRadius: radius.full },
  dimmed: { opacity: 0.5 },
  icon: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
});
