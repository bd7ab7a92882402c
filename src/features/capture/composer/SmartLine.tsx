import { useEffect, useRef } from 'react';
import { Keyboard, StyleSheet, type TextInputInstance } from 'react-native';
import Animated, { type SharedValue } from 'react-native-reanimated';
import { trackUsage } from '@/data/analytics/usage';
import type { ComposerPreset } from '@/time/recordForm/draft';
import { useInlineVoice } from '@/ui/media/voice/useInlineVoice';
import type { VoiceRecorder } from '@/ui/media/voice/useVoiceRecorder';
import { OnGlassContext } from '@/ui/OnGlassContext';
import { useWayBack } from '@/ui/screen/useWayBack';
import { ActionChip } from '@/ui/sheet/kit/ActionChip';
import { useKitLayout } from '@/ui/sheet/kit/useKitLayout';
import { useSteady } from '@/ui/useSteady';
import { useFrequentRecords } from '../draft/useFrequentRecords';
import type { FrequentRecord } from '../phrase/frequent';
import { ComposerAction } from './ComposerAction';
import { ComposerCaption } from './ComposerCaption';
import { ComposerField } from './ComposerField';
import { FrequentChips } from './FrequentChips';
import { LineFrame } from './LineFrame';
import { DraftPreview } from './ticket/DraftPreview';
import { TicketDetails } from './ticket/TicketDetails';
import { useFlight } from './useFlight';
import { useLine } from './useLine';

type Props = {
  preset?: ComposerPreset;
  progress: SharedValue<number>;
  isClosing: boolean;
  recorder: VoiceRecorder;
  onClose: () => void;
  /** A message has gone to Тамиро. It may be told after the line has closed. */
  onSent: (messageId: string) => void;
  onCamera: () => void;
};

/** One line in the place of the tabs. What is typed into it grows into a ticket above. */
export function SmartLine({
  preset,
  progress,
  isClosing,
  recorder,
  onClose,
  onSent,
  onCamera,
}: Props) {
  const { ticket, fly, flightStyle } = useFlight();
  const line = useLine({ preset, isClosing, onClose, onSent, fly });
  const { smart } = line;
  const { draft } = smart;
  const frequent = useFrequentRecords(smart.timeZone);
  const voice = useInlineVoice(recorder, { onSent: line.follow });
  const input = useRef<TextInputInstance>(null);
  const glide = useKitLayout();

  useWayBack(line.close);
  useEffect(() => trackUsage('compose_opened'), []);
  useEffect(() => {
    if (isClosing) Keyboard.dismiss();
  }, [isClosing]);

  const focus = useSteady(() => input.current?.focus());
  const toggleMember = useSteady(smart.toggleMember);
  const setOnlyMine = useSteady(smart.setOnlyMine);

  const pick = useSteady((record: FrequentRecord) => {
    line.pick(record);
    focus();
  });

  const discard = useSteady(() => {
    line.discard();
    focus();
  });

  const beginVoice = useSteady(() => {
    input.current?.blur();
    line.clearError();
    voice.begin();
  });

  const hasText = line.text.trim() !== '';
  // With a ticket on show an error stands in it. The microphone's word has no such place.
  const caption = !draft && line.error ? { text: line.error, danger: true } : null;
  const voiceCaption = hasText ? null : voice.caption;

  return (
    <LineFrame
      progress={progress}
      isLeaving={isClosing || line.isSent}
      onClose={line.close}
      onStrayTap={focus}
    >
      {!voice.recording && !draft && <FrequentChips records={frequent} onPick={pick} />}
      {!voice.recording && draft && (
        <Animated.View
          ref={ticket}
          layout={glide}
          // What is under way can't be changed any more.
          pointerEvents={line.isBusy ? 'box-only' : 'auto'}
          testID="ticket"
          style={[styles.preview, flightStyle]}
        >
          <DraftPreview
            draft={draft}
            today={smart.today}
            members={smart.members}
            error={line.error}
            expanded={line.expanded}
            details={
              (draft.kind === 'event' || draft.kind === 'task') && (
                <TicketDetails draft={draft} smart={smart} />
              )
            }
            onKind={smart.setKind}
            onDropMember={toggleMember}
            onOnlyMine={setOnlyMine}
            onTitle={line.retitle}
            onTitleSubmit={line.submitTitle}
            onExpand={line.expand}
          />
        </Animated.View>
      )}
      <ComposerCaption caption={caption ?? voiceCaption} isAlert={caption !== null} />
      {line.canDiscard && !voice.recording && (
        <Animated.View layout={glide} style={styles.discard}>
          <OnGlassContext value>
            <ActionChip label="Стереть черновик" disabled={line.isAsking} onPress={discard} />
          </OnGlassContext>
        </Animated.View>
      )}
      <Animated.View layout={glide} style={styles.inputRow}>
        <ComposerField
          ref={input}
          text={line.text}
          presetKind={preset?.kind}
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

const styles = StyleSheet.create({
  /** Over the field while it flies, and never taller than the room above it. */
  preview: { flexShrink: 1, zIndex: 1 },
  discard: { alignSelf: 'flex-end' },
  inputRow: { flexDirection: 'row', gap: 12 },
});
