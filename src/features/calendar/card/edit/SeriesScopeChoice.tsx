/*
 * Asks whether a save applies to one lesson or also to those after it, and hands the answer to
 * `onPick`. The second answer is offered only if the question allows it, and all the buttons are
 * locked while saving.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SeriesScope } from '@/contracts/values';
import { spacing } from '@/design';
import { Button } from '@/ui/primitives/Button';
import { ReadFirst } from '@/ui/spoken/ReadFirst';
import { typesetSmall } from '@/ui/typeset';
import { PillButton } from '../PillButton';
import type { ScopeQuestion } from './saveStep';

type Props = {
  question: ScopeQuestion;
  saving: boolean;
  onPick: (scope: SeriesScope) => void;
  onBack: () => void;
};

export function SeriesScopeChoice({ question, saving, onPick, onBack }: Props) {
  const { text, series } = question;
  // `saving` alone can't tell the answers apart. The tapped scope is kept so that only its button
  // shows the loading state, while both are disabled.
  const [tapped, setTapped] = useState<SeriesScope | null>(null);
  const answer = (scope: SeriesScope) => ({
    disabled: saving,
    loading: saving && tapped === scope,
    onPress: () => {
      setTapped(scope);
      onPick(scope);
    },
  });

  return (
    <View style={styles.choice}>
      <ReadFirst variant="subhead" style={styles.question}>
        {typesetSmall(text)}
      </ReadFirst>
      <Button large title="Только это занятие" {...answer('one')} />
      {series && <Button large variant="soft" title="Это и следующие" {...answer('series')} />}
      <PillButton label="Назад к правке" disabled={saving} onPress={onBack} />
    </View>
  );
}

const styles = StyleSheet.create({
  choice: { gap: spacing.sm },
  question: { textAlign: 'center', marginVertical: spacing.xs },
});
