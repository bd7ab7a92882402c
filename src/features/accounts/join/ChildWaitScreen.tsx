import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ErrorNote } from '@/ui/fields/ErrorNote';
import { QuietAction } from '@/ui/primitives/QuietAction';
import { useSystemBack } from '@/ui/screen/useSystemBack';
import { CtaButton } from '@/ui/stage/CtaButton';
import { ConsentCheckbox, EntryScreen, EntryTitle, EntryTop } from '../kit';
import { TurnIn } from '../kit/TurnIn';
import { YEAR_FULL } from '../stage';
import { useChildWait } from './useChildWait';

const TEXTS = {
  pending: {
    title: 'Спросил взрослых',
    subtitle: 'Как только подтвердят, ты сразу войдёшь. Приложение можно закрыть.',
  },
  grownUp: {
    title: 'Спросил взрослых',
    subtitle:
      'Они знают, что тебе уже есть 18. Как только подтвердят, ты сразу войдёшь. Приложение можно закрыть.',
  },
  declined: {
    title: 'Взрослые не подтвердили',
    subtitle: 'Спроси у них: может быть, нажали случайно.',
  },
  expired: {
    title: 'Просьба устарела',
    subtitle: 'За сутки никто не ответил. Попроси ссылку и попробуй ещё раз.',
  },
};

/** A child waits here until an adult of the family has decided. */
export function ChildWaitScreen() {
  const { state, sayGrownUp, busy, error, clearError } = useChildWait();
  const [isCorrecting, setCorrecting] = useState(false);

  if (state === 'pending' && isCorrecting) {
    const back = () => {
      clearError();
      setCorrecting(false);
    };
    return (
      <GrownUpQuestion onBack={back} onConfirm={() => sayGrownUp(back)} busy={busy} error={error} />
    );
  }
  const isOver = state === 'declined' || state === 'expired';
  return (
    <EntryScreen
      year={{ lit: YEAR_FULL }}
      footer={isOver && <CtaButton title="Понятно" onPress={() => router.replace('/join')} />}
    >
      <EntryTitle key={state} {...TEXTS[state]} step={1} />
      {state === 'pending' && (
        <View style={styles.correction}>
          <QuietAction title="Мне уже есть 18" onPress={() => setCorrecting(true)} />
        </View>
      )}
    </EntryScreen>
  );
}

type Props = { onBack: () => void; onConfirm: () => void; busy: boolean; error: string | null };

/**
 * For whoever has tapped the wrong age. A child who is tired of waiting gets no further by it: the
 * adults are asked all the same, and see what was said.
 */
function GrownUpQuestion({ onBack, onConfirm, busy, error }: Props) {
  const [consented, setConsented] = useState(false);
  useSystemBack(() => {
    onBack();
    return true;
  });
  return (
    <EntryScreen
      year={{ lit: YEAR_FULL }}
      footer={
        <CtaButton
          title="Сказать взрослым"
          onPress={onConfirm}
          disabled={!consented && !busy}
          loading={busy}
        />
      }
    >
      <EntryTop onBack={onBack} />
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
    </EntryScreen>
  );
}

const styles = StyleSheet.create({
  correction: { flexDirection: 'row', marginTop: 8, marginLeft: -12 },
  consent: { marginTop: 20, gap: 14 },
});
