/*
 * Shows two independent lines below the input: one from the voice recording, one from the
 * composer's failed message. Both can be visible at once. The failure line lasts as long as the
 * store holds `failed`, and its button hands the retry to the composer.
 */
import { StyleSheet, View } from 'react-native';
import { apiErrorMessage } from '@/data/api/errors';
import { useStorePart } from '@/data/stores/createStore';
import { spacing, useThemeColor } from '@/design';
import { MICROPHONE_REFUSED } from '@/ui/media/voice/recorderState';
import type { InlineVoice } from '@/ui/media/voice/useInlineVoice';
import { openSettings } from '@/ui/openSettings';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { SpokenText } from '@/ui/spoken/SpokenText';
import { useSpoken } from '@/ui/spoken/useSpoken';
import { typesetSmall } from '@/ui/typeset';
import { CaptionButton } from '../../messages/CaptionButton';
import type { Composer } from './createComposer';

type Props = { composer: Composer; voice: InlineVoice };

/** The recording's status, or why a message failed. The height below the input is reserved. */
export function InputCaptions({ composer, voice: { caption, spoken } }: Props) {
  const { danger, muted } = useThemeColor();
  const failed = useStorePart(composer.state, (state) => state.failed);
  // What is spoken comes separately from the visible caption. The hook is called even without a
  // caption, because hooks must run in the same order in each render.
  const heard = useSpoken(spoken);

  // The settings button depends on the caption being exactly `MICROPHONE_REFUSED`. The comparison
  // uses the raw text, and `typesetSmall` is applied just for display, so a changed or decorated
  // caption would lose the button.
  return (
    <View style={styles.captions}>
      {caption && (
        <View style={styles.line}>
          <ThemedText
            {...heard}
            variant="caption"
            style={[styles.text, { color: caption.danger ? danger : muted }]}
          >
            {typesetSmall(caption.text)}
          </ThemedText>
          {caption.text === MICROPHONE_REFUSED && (
            <CaptionButton label="Открыть настройки" onPress={() => openSettings()} />
          )}
        </View>
      )}
      {failed && (
        <View style={styles.line}>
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

/**
 * The minimum height keeps the input in place when a single short line appears. It isn't a limit:
 * two lines, or a wrapped one, still make the block taller.
 */
const styles = StyleSheet.create({
  captions: { minHeight: 18, justifyContent: 'center', paddingHorizontal: spacing.sm },
  line: { flexDirection: 'row', justifyContent: 'center', alignItems: 'center', gap: 10 },
  text: { flexShrink: 1, textAlign: 'center' },
});
