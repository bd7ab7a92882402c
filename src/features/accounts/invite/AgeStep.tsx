/*
 * Asks an invited person whether they are 18 yet. A tap is the whole answer: nothing is stored or
 * highlighted here, and `InviteScreen` saves the value and moves on at once.
 */
import { StyleSheet, View } from 'react-native';
import { spacing } from '@/design';
import { QuietAction } from '@/ui/primitives/QuietAction';
import { CtaButton } from '@/ui/stage/CtaButton';
import { EntryTitle } from '../kit';
import { TurnIn } from '../kit/TurnIn';

/** The answers aren't at the bottom, where an extra tap on «Дальше» would choose one. */
export function AgeStep({ onAnswer }: { onAnswer: (isMinor: boolean) => void }) {
  // The flag means «under 18», so the button for adults passes false and the other one true.
  return (
    <TurnIn>
      <EntryTitle title="Сколько тебе лет?" />
      <View style={styles.answers}>
        <CtaButton title="Мне уже есть 18" onPress={() => onAnswer(false)} />
        <QuietAction title="Мне ещё нет 18" onPress={() => onAnswer(true)} />
      </View>
    </TurnIn>
  );
}

const styles = StyleSheet.create({ answers: { gap: spacing.xs, marginTop: spacing.md } });
