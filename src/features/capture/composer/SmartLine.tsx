import { useEffect } from 'react';
import { Keyboard } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';
import { trackUsage } from '@/data/analytics/usage';
import type { ComposerPreset } from '@/time/recordForm/draft';
import type { VoiceRecorder } from '@/ui/media/voice/useVoiceRecorder';
import { useWayBack } from '@/ui/screen/useWayBack';
import { LineRows } from './LineRows';
import { SmartDraftContext } from './typed';
import { useLine } from './useLine';
import { useTicketFlight } from './useTicketFlight';

type Props = {
  preset?: ComposerPreset;
  progress: SharedValue<number>;
  isClosing: boolean;
  recorder: VoiceRecorder;
  onClose: () => void;
  /** A message was sent to Тамиро. May be called after the composer has closed. */
  onSent: (messageId: string) => void;
  onCamera: () => void;
};

/** The composer: one text field in place of the tabs. The typed text becomes a ticket above it. */
export function SmartLine({
  preset,
  progress,
  isClosing,
  recorder,
  onClose,
  onSent,
  onCamera,
}: Props) {
  const { fly, flight } = useTicketFlight(progress);
  const { smart, line } = useLine({ preset, isClosing, onClose, onSent, fly });

  useWayBack(line.close);
  useEffect(() => trackUsage('compose_opened'), []);
  useEffect(() => {
    if (isClosing) Keyboard.dismiss();
  }, [isClosing]);

  return (
    <SmartDraftContext value={smart}>
      <LineRows
        line={line}
        presetKind={preset?.kind}
        progress={progress}
        isClosing={isClosing}
        recorder={recorder}
        flight={flight}
        onCamera={onCamera}
      />
    </SmartDraftContext>
  );
}
