import { StyleSheet, View } from 'react-native';
import { apiErrorMessage } from '@/data/api/errors';
import { useStorePart } from '@/data/stores/createStore';
import { spacing, useThemeColor } from '@/design';
import type { InlineCaption } from '@/ui/media/voice/inlineVoice';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { CaptionButton } from '../../messages/CaptionButton';
import type { Composer } from './createComposer';

type Props = { composer: Composer; voiceCaption: InlineCaption | null };

/** Under the pill: how the recording goes, and why a message didn't. It keeps its room. */
export function InputCaptions({ composer, voiceCaption }: Props) {
  const { danger, muted } = useThemeColor();
  const failed = useStorePart(composer.state, (state) => state.failed);

  return (
    <View style={styles.captions}>
      {voiceCaption && (
        <ThemedText
          variant="caption"
          aria-live="polite"
          style={[styles.text, { color: voiceCaption.danger ? danger : muted }]}
        >
          {voiceCaption.text}
        </ThemedText>
      )}
      {failed && (
        <View style={styles.failure}>
          <ThemedText
            variant="caption"
            accessibilityRole="alert"
            aria-live="assertive"
            style={[styles.text, { color: danger }]}
          >
            {apiErrorMessage(failed.error)}
          </ThemedText>
          <CaptionButton
            label="Повторить"
            accessibilityLabel="Повторить отправку"
            onPress={composer.retryFailed}
          />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  captions: { minHeight: 18, justifyContent: 'center', paddingHorizontal: spacing.sm },
  failure: { flexDirection: 'row', justifyContent: 'center', alignItems: 'center', gap: 10 },
  text: { flexShrink: 1, textAlign: 'center' },
});
