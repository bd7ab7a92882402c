/*
 * Provides the two full-screen forms in which a waiting child corrects their name or age. Both are
 * drawn inside Correction, which owns the button, the top bar and the system's back action, while
 * each form holds its own input and decides when it is ready. The request and its error belong to
 * the parent, so unmounting a form discards only what was entered.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ErrorNote } from '@/ui/fields/ErrorNote';
import { useSystemBack } from '@/ui/screen/useSystemBack';
import { CtaButton } from '@/ui/stage/CtaButton';
import { NameBlock } from '../invite/NameBlock';
import { ConsentCheckbox, EntryScreen, EntryTitle, EntryTop } from '../kit';
import { TurnIn } from '../kit/TurnIn';
import { YEAR_FULL } from '../stage';

type Props = { onBack: () => void; busy: boolean; error: string | null };

/**
 * The error is left out because each form shows it next to its own input.
 */
type FrameProps = Omit<Props, 'error'> & {
  action: string;
  onConfirm: () => void;
  isReady: boolean;
  children: ReactNode;
};

function Correction({ action, onConfirm, isReady, onBack, busy, children }: FrameProps) {
  // Reports the action as handled, so going back closes the form and not the waiting screen under
  // it.
  useSystemBack(() => {
    onBack();
    return true;
  });
  return (
    <EntryScreen
      year={{ lit: YEAR_FULL }}
      footer={
        <CtaButton title={action} onPress={onConfirm} disabled={!isReady && !busy} loading={busy} />
      }
    >
      <EntryTop onBack={onBack} />
      {children}
    </EntryScreen>
  );
}

/** Corrects a mistyped name. A request with the new name replaces the old one. */
export function NameCorrection({
  onConfirm,
  error,
  ...frame
}: Props & { onConfirm: (name: string) => void }) {
  const [typed, setTyped] = useState('');
  const name = typed.trim();
  // The name field calls this as well, bypassing the disabled button, so an empty name has to be
  // stopped here. Three spaces trim to nothing and send no request.
  const confirm = () => {
    if (name) onConfirm(name);
  };
  return (
    <Correction {...frame} action="Спросить взрослых" onConfirm={confirm} isReady={name !== ''}>
      <NameBlock name={typed} onName={setTyped} onNext={confirm} minor error={error} />
    </Correction>
  );
}

/**
 * For people who tapped the wrong age. It is no shortcut for a child who is tired of waiting: the
 * adults still decide, and see what was said.
 */
export function AgeCorrection({ error, ...frame }: Props & { onConfirm: () => void }) {
  // Starts unticked each time the form opens, and the button stays disabled until it is ticked.
  // onConfirm reaches the button through the frame props.
  const [consented, setConsented] = useState(false);
  return (
    <Correction {...frame} action="Сказать взрослым" isReady={consented}>
      <TurnIn>
        <EntryTitle
          title="Тебе уже есть 18?"
          subtitle="Взрослые семьи увидят это и впустят тебя как взрослого."
        />
        <View style={styles.consent}>
          <ConsentCheckbox checked={consented} onToggle={setConsented} />
          {error && <ErrorNote>{error}</ErrorNote>}
        </View>
      </TurnIn>
    </Correction>
  );
}

const styles = StyleSheet.create({ consent: { marginTop: 20, gap: 14 } });
