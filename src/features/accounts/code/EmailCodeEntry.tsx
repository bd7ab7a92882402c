/*
 * Takes the code from the confirmation letter, typed or pasted, and checks it without a submit
 * button. Both ways lead through change, which calls submit when the length is right. A refused
 * code empties the field and shows the reason, and the next edit clears that message. An accepted
 * one is followed by a session refresh.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { EMAIL_CODE_LENGTH } from '@/contracts';
import { ApiError } from '@/data/api/errors';
import { useSession } from '@/data/session/SessionProvider';
import { showActionToast } from '@/data/stores/actionToast';
import { haptics } from '@/ui/primitives/haptics';
import { ErrorNote, QuietAction } from '../kit';
import { CodeInput } from './CodeInput';
import { canPaste, readClipboard } from './clipboard';
import { onlyDigits } from './inviteCode';

/** Confirms the member's address by the code from the letter, as soon as it is complete. */
export function EmailCodeEntry({ onCard = false }: { onCard?: boolean }) {
  const { verifyEmailCode, refresh } = useSession();
  const [code, setCode] = useState('');
  const [isBusy, setBusy] = useState(false);
  const [error, setError] = useState('');
  // Passed on as shakeKey. A count differs after each failure, which a flag that stays true would
  // not.
  const [failures, setFailures] = useState(0);

  // The refresh swallows its own failure. Otherwise a lost connection after a successful check
  // would land in the catch below and be reported as a code that failed.
  const submit = async (complete: string) => {
    setBusy(true);
    try {
      await verifyEmailCode({ code: complete });
      haptics.success();
      showActionToast({ text: 'Почта подтверждена' });
      // The screen around learns it from the session; at the latest with its next refresh.
      await refresh().catch(() => {});
    } catch (failure) {
      haptics.warning();
      setFailures((count) => count + 1);
      setCode('');
      setError(
        failure instanceof ApiError ? failure.message : 'Не получилось проверить код, попробуй ещё',
      );
    }
    setBusy(false);
  };

  const change = (text: string) => {
    setError('');
    setCode(text);
    // Looks at text, not code, because the state set just above is not visible until the next
    // render. While one check is running, a complete text doesn't start a second.
    if (text.length === EMAIL_CODE_LENGTH && !isBusy) submit(text);
  };

  const paste = async () => {
    // An unreadable or empty clipboard counts as an empty string, so it ends in the same message
    // as a text without a complete code.
    const pasted = onlyDigits((await readClipboard()) ?? '', EMAIL_CODE_LENGTH);
    if (pasted.length === EMAIL_CODE_LENGTH) change(pasted);
    else setError('Не вижу кода — скопируй его из письма');
  };

  return (
    <View style={styles.block}>
      <CodeInput
        digits
        length={EMAIL_CODE_LENGTH}
        value={code}
        onChange={change}
        invalid={error !== ''}
        shakeKey={failures}
        onCard={onCard}
      />
      {error ? <ErrorNote>{error}</ErrorNote> : null}
      {canPaste() && <QuietAction title="Вставить код" onPress={paste} disabled={isBusy} />}
    </View>
  );
}

const styles = StyleSheet.create({ block: { gap: 10 } });
