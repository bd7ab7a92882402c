/*
 * Lets a member confirm their email by entering a code, and offers two ways to get another letter:
 * resend it or change the address. Both ways go through `send` and share one `useAttempt`, so a
 * single busy flag, error and note serve them both. The cooldown is armed by a successful resend
 * or by a failure that names a pause, and it holds back only the resend button.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSession } from '@/data/session/SessionProvider';
import { fontFamily, useThemeColor } from '@/design';
import { EmailCodeEntry } from '@/ui/members/email/EmailCodeEntry';
import {
  resendWaitLabel,
  retryAfterFrom,
  useResendCooldown,
} from '@/ui/members/email/resendCooldown';
import { QuietAction } from '@/ui/primitives/QuietAction';
import { useAttempt } from '@/ui/useAttempt';
import { Strong } from '../../kit';
import { StatusText } from '../../kit/StatusText';
import { EmailEditForm } from './EmailEditForm';

/** Asks for the code from the confirmation email, which can be sent again or to another address. */
export function VerifyBlock() {
  const { member, resendVerification, changeEmail } = useSession();
  const { secondaryLabel } = useThemeColor();
  const { wait, arm } = useResendCooldown(member?.id);
  const { busy, error, run, clearError, typing } = useAttempt('Не получилось, попробуй позже', {
    haptic: true,
    // Runs for a failed address change too, so a pause named there also counts down on the resend
    // button. Null means the failure named no pause, and the cooldown stays as it was.
    onFailure: (failure) => {
      const pause = retryAfterFrom(failure);
      if (pause !== null) arm(pause);
    },
  });
  const [note, setNote] = useState<string | null>(null);
  const [newEmail, setNewEmail] = useState('');
  const [isChanging, setChanging] = useState(false);

  // Resolves to true only if the action worked. A call made while another attempt runs is dropped
  // and also gives false, so callers must not read false as a shown error.
  const send = async (action: () => Promise<void>, success: string) => {
    if (busy) return false;
    // Without this, the success note of an earlier attempt could stand next to a new error.
    setNote(null);
    const hasWorked = await run(action);
    if (hasWorked) setNote(success);
    return hasWorked;
  };

  const resend = async () => {
    if (await send(resendVerification, 'Письмо отправлено ещё раз')) arm();
  };

  const change = async () => {
    const address = newEmail.trim();
    // Without an «@» nothing is sent and no message appears. This is the only check made here on
    // the address.
    if (!address.includes('@')) return;
    // After a failure the form stays open with the typed address, ready to be corrected.
    if (!(await send(() => changeEmail(address), `Письмо ушло на ${address}`))) return;
    setChanging(false);
    setNewEmail('');
  };

  return (
    <View style={styles.block}>
      <EmailCodeEntry onCard />
      <Text style={[styles.address, { color: secondaryLabel }]}>
        Код ушёл на <Strong>{member?.email}</Strong>
      </Text>
      {isChanging ? (
        <EmailEditForm
          email={newEmail}
          onEmail={typing(setNewEmail)}
          invalid={error !== null}
          busy={busy}
          onSubmit={change}
          onClose={() => {
            // The error is shared with resending, so it would otherwise stay on screen under the
            // two buttons. The typed address is kept for the next opening.
            clearError();
            setChanging(false);
          }}
        />
      ) : (
        <View style={styles.actions}>
          <QuietAction
            title={wait > 0 ? `Снова через ${resendWaitLabel(wait)}` : 'Отправить снова'}
            onPress={resend}
            disabled={wait > 0 || busy}
            isShare
          />
          <QuietAction title="Сменить почту" onPress={() => setChanging(true)} isShare />
        </View>
      )}
      {error && (
        <StatusText danger style={styles.status}>
          {error}
        </StatusText>
      )}
      {note && <StatusText style={styles.status}>{note}</StatusText>}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: 12 },
  address: { fontSize: 15, lineHeight: 20, fontFamily: fontFamily.text, textAlign: 'center' },
  actions: { flexDirection: 'row' },
  status: { textAlign: 'center' },
});
