/*
 * Shows a child how their request to join stands and lets them correct their name or age in the
 * meantime. The code from the route's parameters passes through useOwnCode into useChildWait, and
 * the state that comes back picks the texts, the footer and the corrections on offer. An open
 * correction form takes the place of the whole screen until it is closed or the state no longer
 * allows it.
 */
import { router, useLocalSearchParams } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ErrorNote } from '@/ui/fields/ErrorNote';
import { QuietAction } from '@/ui/primitives/QuietAction';
import { OnceRead } from '@/ui/sheet/OnceRead';
import { CtaButton } from '@/ui/stage/CtaButton';
import { inviteLinkOf } from '../invite/inviteLink';
import { EntryScreen, EntryTitle } from '../kit';
import { YEAR_FULL } from '../stage';
import { AgeCorrection, NameCorrection } from './corrections';
import { useChildWait } from './useChildWait';
import { useOwnCode } from './useOwnCode';

/**
 * The keys are the states of useChildWait. The title is also keyed by the state, so a new state
 * mounts a new title instead of updating the old one.
 */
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
    subtitle: 'Попроси ссылку и попробуй ещё раз.',
  },
};

/** The child may have been sent a newer link since, which signs them in at once. */
const DEAD_LINK = 'Эта ссылка уже не работает. Попроси новую или дождись ответа.';

/** A child waits here until an adult of the family has decided. */
export function ChildWaitScreen() {
  const { invite, isDead } = useOwnCode(inviteLinkOf(useLocalSearchParams()).code);
  const { state, sayGrownUp, correctName, busy, error, clearError } = useChildWait(invite);
  const [correcting, setCorrecting] = useState<'age' | 'name' | null>(null);
  const isOver = state === 'declined' || state === 'expired';

  // Serves both as the forms' cancel action and as the callback handed to sayGrownUp and
  // correctName. The two forms share one error, so it is cleared here to keep it from showing up
  // in the form opened next.
  const back = () => {
    clearError();
    setCorrecting(null);
  };
  const form = { onBack: back, busy, error };
  // The state is checked again on each render: if the adults decide while a form is open, the form
  // gives way to the result. Age can be corrected only while pending, but the name also after
  // 'grownUp'.
  if (state === 'pending' && correcting === 'age') {
    return <AgeCorrection {...form} onConfirm={() => sayGrownUp(back)} />;
  }
  if (!isOver && correcting === 'name') {
    return <NameCorrection {...form} onConfirm={(name) => correctName(name, back)} />;
  }
  return (
    <EntryScreen
      year={{ lit: YEAR_FULL }}
      footer={
        isOver && (
          <OnceRead>
            <CtaButton title="Понятно" onPress={() => router.replace('/join')} />
          </OnceRead>
        )
      }
    >
      <EntryTitle key={state} {...TEXTS[state]} step={1} />
      {!isOver && isDead && <ErrorNote>{DEAD_LINK}</ErrorNote>}
      {!isOver && (
        <View style={styles.correction}>
          <QuietAction title="Исправить имя" onPress={() => setCorrecting('name')} />
          {state === 'pending' && (
            <QuietAction title="Мне уже есть 18" onPress={() => setCorrecting('age')} />
          )}
        </View>
      )}
    </EntryScreen>
  );
}

const styles = StyleSheet.create({
  correction: { flexDirection: 'row', flexWrap: 'wrap', marginTop: 8, marginLeft: -12 },
});
