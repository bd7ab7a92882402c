/*
 * Takes an address, asks the service to send a password link there and then gives way to
 * LetterSent. Mistakes come from two sources, a check on the device and the request itself, but
 * share one message, one mark on the field and one shake. Once the letter is sent, the form
 * doesn't come back unless it is mounted anew.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { emailSchema } from '@/contracts/credentials';
import { api } from '@/data/api';
import { useThemeColor } from '@/design';
import { ErrorNote } from '@/ui/fields/ErrorNote';
import { emailInput, SAMPLE_EMAIL } from '@/ui/fields/emailInput';
import { FieldGroup } from '@/ui/fields/FieldGroup';
import { GroupField } from '@/ui/fields/GroupField';
import { haptics } from '@/ui/primitives/haptics';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { CtaButton } from '@/ui/stage/CtaButton';
import { typesetSmall } from '@/ui/typeset';
import { useAttempt } from '@/ui/useAttempt';
import { LetterSent } from './LetterSent';

type Props = { initialEmail?: string; onDone: () => void };

/** Requests an email with a link to set a new password. */
export function ForgotForm({ initialEmail = '', onDone }: Props) {
  const { secondaryLabel } = useThemeColor();
  // `initialEmail` is read on mount only; a later change of the prop doesn't overwrite what was
  // typed.
  const [email, setEmail] = useState(initialEmail);
  const [isSent, setSent] = useState(false);
  const [failures, setFailures] = useState(0);
  // Kept apart from the attempt's `error`, because a mistyped address never reaches `run`.
  const [isMistyped, setMistyped] = useState(false);
  // A count and not a flag: two failures in a row give 1 and then 2, so the second is noticed too.
  const shake = () => setFailures((count) => count + 1);
  const { busy, error, run, clearError } = useAttempt('Не удалось отправить, попробуй ещё раз', {
    haptic: true,
    onFailure: shake,
  });

  // Trimmed for the check and the request, while the field keeps the text as typed. Spaces alone
  // count as empty and disable the button.
  const address = email.trim();

  const send = async () => {
    // The keyboard's send key reaches this without the button, so an empty address or a request
    // still under way has to be stopped here.
    if (!address || busy) return;
    const isAddress = emailSchema.safeParse(address).success;
    setMistyped(!isAddress);
    if (!isAddress) {
      haptics.warning();
      shake();
      return;
    }
    // `run` reports whether the request worked. After a failure the form stays, with the address
    // ready to be sent again.
    if (await run(() => api.requestPasswordReset({ email: address }))) setSent(true);
  };

  if (isSent) return <LetterSent onDone={onDone} />;

  // The device's own finding comes first; without one, the request's error is shown, and null
  // leaves the field unmarked.
  const trouble = isMistyped ? `Проверь почту: адрес должен быть вида ${SAMPLE_EMAIL}` : error;

  return (
    <View style={styles.form}>
      <ThemedText style={{ color: secondaryLabel }}>
        {typesetSmall('Пришлём письмо со ссылкой для нового пароля')}
      </ThemedText>
      <FieldGroup invalid={trouble !== null} shakeKey={failures}>
        <GroupField
          {...emailInput}
          label="Почта"
          value={email}
          onChangeText={(typed) => {
            // Both sources of trouble are cleared, or the remaining one would keep the field
            // marked while it is being corrected.
            setMistyped(false);
            clearError();
            setEmail(typed);
          }}
          returnKeyType="send"
          onSubmitEditing={send}
        />
      </FieldGroup>
      {trouble && <ErrorNote>{trouble}</ErrorNote>}
      <CtaButton title="Отправить ссылку" onPress={send} disabled={!address} loading={busy} />
    </View>
  );
}

const styles = StyleSheet.create({ form: { gap: 14 } });
