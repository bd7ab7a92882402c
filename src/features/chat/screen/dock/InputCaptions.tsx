import { StyleSheet, View } from 'react-native';
import { apiErrorMessage } from '@/data/api/errors';
import { useStorePart } from '@/data/stores/createStore';
import { spacing, useThemeColor } from '@/design';
import type { InlineVoice } from '@/ui/media/voice/useInlineVoice';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { SpokenText } from '@/ui/spoken/SpokenText';
import { useSpoken } from '@/ui/spoken/useSpoken';
import { typesetSmall } from '@/ui/typeset';
import { CaptionButton } from '../../messages/CaptionButton';
import type { Composer } from './createComposer';

type Props = { composer: Composer; voice: InlineVoice };

/** Under the pill: how the recording goes, and why a message didn't. It keeps its room. */
export function InputCaptions({ composer, voice: { caption, phase } }: Props) {
  const { danger, muted } = useThemeColor();
  const failed = useStorePart(composer.state, (state) => state.failed);
  // Anything else would be recorded, or say what the button says.
  const isHeard = caption?.danger || phase === 'limit' || phase === 'sent';
  const spoken = useSpoken(isHeard && caption ? caption.text : null);

  return (
    <View style={styles.captions}>
      {caption && (
        <ThemedText
          {...spoken}
          variant="caption"
          style={[styles.text, { color: caption.danger ? danger : muted }]}
        >
          {typesetSmall(caption.text)}
        </ThemedText>
      )}
      {failed && (
        <View style={styles.failure}>
          <SpokenText isAlert variant="caption" style={[styles.text, { color: danger }]}>
            {typesetSmall(apiErrorMessage(failed.error))}
          </SpokenText>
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
