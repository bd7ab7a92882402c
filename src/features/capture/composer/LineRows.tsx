/*
 * Decides which of the composer's rows are on screen and connects them to the line, the voice
 * recording and the ticket's flight. A recording hides the suggestions, the ticket, the discard
 * chip and the round button; otherwise a draft puts the ticket in place of the suggestions. The
 * line's state and the flight's styles come from the parent, while the recording's state and the
 * input's ref live here. The ticket, the field and the round button read the typed text through
 * useTyped, not from props.
 */
import { useRef } from 'react';
import { StyleSheet, type TextInputInstance } from 'react-native';
import Animated, { type SharedValue } from 'react-native-reanimated';
import { radius, useThemeColor } from '@/design';
import type { ComposerPreset } from '@/time/recordForm/draft';
import { useInlineVoice } from '@/ui/media/voice/useInlineVoice';
import type { VoiceRecorder } from '@/ui/media/voice/useVoiceRecorder';
import { OnGlassContext } from '@/ui/OnGlassContext';
import { useToastsAtTop } from '@/ui/screen/toastsAtTop';
import { ActionChip } from '@/ui/sheet/kit/ActionChip';
import { useKitLayout } from '@/ui/sheet/kit/useKitLayout';
import { useFrequentRecords } from '../draft/useFrequentRecords';
import type { FrequentRecord } from '../phrase/frequent';
import { ComposerAction } from './ComposerAction';
import { ComposerCaption } from './ComposerCaption';
import { ComposerField } from './ComposerField';
import { Fading } from './Fading';
import { FrequentChips } from './FrequentChips';
import { LineFrame } from './LineFrame';
import { DraftPreview } from './ticket/DraftPreview';
import { TicketNews } from './ticket/TicketNews';
import type { Line } from './useLine';
import type { Flight } from './useTicketFlight';

type Props = {
  /**
   * The flight's parts go to different views: ticket and pinned to the row around the card, moving
   * to the card itself, clearing to the field's row. LineFrame gets flown, and keeps the column
   * opaque and in place while it is above 0.
   */
  flight: Flight;
  line: Line;
  presetKind?: ComposerPreset['kind'];
  progress: SharedValue<number>;
  isClosing: boolean;
  recorder: VoiceRecorder;
  onCamera: () => void;
};

/** The rows of the composer, from the top: suggestions or the ticket, a message, the field. */
export function LineRows({
  line,
  presetKind,
  progress,
  isClosing,
  recorder,
  flight: { ticket, flown, pinned, moving, clearing },
  onCamera,
}: Props) {
  const { background, glassStroke } = useThemeColor();
  const glide = useKitLayout();
  const frequent = useFrequentRecords(line.timeZone);
  const voice = useInlineVoice(recorder, { onSent: line.follow });
  const input = useRef<TextInputInstance>(null);
  useToastsAtTop(!isClosing, input);

  // During a recording the input is unmounted and its ref is null, so this does nothing.
  const focus = () => input.current?.focus();

  // A press on a chip leaves the cursor in the field, so that typing can go on from the picked
  // record.
  const pick = (record: FrequentRecord) => {
    line.pick(record);
    focus();
  };

  const discard = () => {
    line.discard();
    focus();
  };

  // The input is blurred first, while it is still mounted. The old error is cleared because it
  // would win over the microphone's messages below.
  const beginVoice = () => {
    input.current?.blur();
    line.clearError();
    voice.begin();
  };

  const { hasDraft } = line;
  // A ticket shows the error itself. The microphone's messages have no such place.
  const caption = !hasDraft && line.error ? { text: line.error, danger: true } : null;
  // Typed text hides the microphone's message. If there is also an error, the error is shown, and
  // only the error is announced as an alert.
  const voiceCaption = line.hasText ? null : voice.caption;

  // After sending, as well as on closing, LineFrame lays a view over the rows that takes the
  // touches, so that none of them can be pressed on the way out.
  return (
    <LineFrame
      progress={progress}
      flown={flown}
      isLeaving={isClosing || line.isSent}
      onClose={line.close}
      onStrayTap={focus}
    >
      {!voice.recording && !hasDraft && (
        <Fading inMs={180} isClosing={isClosing} pointerEvents="box-none">
          <FrequentChips records={frequent} onPick={pick} />
        </Fading>
      )}
      {!voice.recording && hasDraft && (
        <Fading
          ref={ticket}
          inMs={160}
          isClosing={isClosing}
          // A record that is being sent can't be changed any more.
          pointerEvents={line.isBusy ? 'box-only' : 'auto'}
          style={[styles.preview, pinned]}
        >
          <DraftPreview
            error={line.error}
            expanded={line.expanded}
            hands={line.hands}
            style={moving}
          />
        </Fading>
      )}
      <TicketNews isSending={line.isBusy} />
      <ComposerCaption
        caption={caption ?? voiceCaption}
        isAlert={caption !== null}
        spoken={caption ? caption.text : voiceCaption && voice.spoken}
      />
      {line.canDiscard && !voice.recording && (
        <Animated.View
          layout={glide}
          // The dark chip is translucent: the page's text would show through.
          style={[styles.discard, { backgroundColor: background, borderColor: glassStroke }]}
        >
          <OnGlassContext value>
            <ActionChip label="Стереть черновик" disabled={line.isAsking} onPress={discard} />
          </OnGlassContext>
        </Animated.View>
      )}
      <Animated.View layout={glide} style={[styles.inputRow, clearing]}>
        <ComposerField
          ref={input}
          hasText={line.hasText}
          presetKind={presetKind}
          editable={!line.isAsking}
          takesFocus={!isClosing}
          voice={voice}
          recorder={recorder}
          onType={line.type}
          onSubmit={line.submit}
          onVoice={beginVoice}
          onCamera={onCamera}
        />
        {!voice.recording && (
          <ComposerAction
            mode={line.mode}
            isBusy={line.isBusy}
            onClose={line.close}
            onSubmit={line.submit}
          />
        )}
      </Animated.View>
    </LineFrame>
  );
}

/**
 * Without the round button, the field takes the whole row during a recording.
 */
const styles = StyleSheet.create({
  /** Above the field while it flies, and never taller than the room there. */
  preview: { flexShrink: 1, zIndex: 1 },
  discard: { alignSelf: 'flex-end', borderWidth: 1, borderRadius: radius.full },
  inputRow: { flexDirection: 'row', gap: 12 },
});
