/*
 * Turns a record of named async functions into buttons and prints how the last run ended.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { apiErrorMessage } from '@/data/api/errors';
import { spacing } from '@/design';
import { Button } from '@/ui/primitives/Button';
import { ThemedText } from '@/ui/primitives/ThemedText';

/** A button for each action, and the result of the last one. */
export function Actions({ actions }: { actions: Record<string, () => Promise<unknown>> }) {
  const [outcome, setOutcome] = useState('');

  const run = async (name: string) => {
    // Clearing first makes a second identical result visible as a change.
    setOutcome('');
    // A rejection becomes its message here instead of escaping, while an unknown name
    // short-circuits to an empty text.
    setOutcome(await (actions[name]?.().then(() => 'готово', apiErrorMessage) ?? ''));
  };

  return (
    <>
      <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: spacing.xs }}>
        {Object.keys(actions).map((name) => (
          <Button key={name} title={name} variant="soft" onPress={() => run(name)} />
        ))}
      </View>
      <ThemedText role="status">{outcome}</ThemedText>
    </>
  );
}
