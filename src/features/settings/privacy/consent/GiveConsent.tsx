import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { Button } from '@/ui/primitives/Button';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { ErrorLine } from '@/ui/settings/ErrorLine';
import { Pad } from '@/ui/settings/form';
import { typesetSmall } from '@/ui/typeset';
import { useAttempt } from '@/ui/useAttempt';
import { ConsentStep } from './ConsentStep';

/** For members whose messages aren't read. Explains the consent first and only then asks for it. */
export function GiveConsent({ onGive }: { onGive: () => Promise<void> }) {
  const [isReading, setReading] = useState(false);
  const { busy, error, run, clearError } = useAttempt('Не удалось изменить, попробуй ещё раз');

  const read = () => {
    // The screen would scroll to the last error, past the text that has to be read.
    clearError();
    setReading(true);
  };

  if (isReading) {
    return (
      <Pad style={styles.step}>
        <ConsentStep
          busy={busy}
          error={error}
          onAgree={() => run(onGive)}
          onCancel={() => setReading(false)}
        />
      </Pad>
    );
  }
  return (
    <Pad style={styles.step}>
      <ThemedText>
        {typesetSmall(
          'Обработка остановлена: новые сообщения не разбираются, пока ты не дашь согласие снова',
        )}
      </ThemedText>
      <Button title="Дать согласие на обработку" onPress={read} />
      {error && <ErrorLine>{error}</ErrorLine>}
    </Pad>
  );
}

const styles = StyleSheet.create({ step: { gap: 12 } });
