/*
 * Collects the code from the letter and sends it for checking without a submit button: the last
 * digit starts the request. Typed and pasted codes both go through `change`, which clears old
 * errors first. A failure empties the field for the next try, and success shows a toast.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { EMAIL_CODE_LENGTH } from '@/contracts/accountConstants';
import { canPaste, readClipboard } from '@/data/platform/clipboard';
import { useSession } from '@/data/session/SessionProvider';
import { showActionToast } from '@/data/stores/actionToast';
import { CodeInput } from '@/ui/fields/code/CodeInput';
import { onlyDigits } from '@/ui/fields/code/inviteCode';
import { ErrorNote } from '@/ui/fields/ErrorNote';
import { QuietAction } from '@/ui/primitives/QuietAction';
import { useAttempt } from '@/ui/useAttempt';

/** Confirms the member's address by the code from the letter, as soon as it is complete. */
export function EmailCodeEntry({ onCard = false }: { onCard?: boolean }) {
  const { verifyEmailCode } = useSession();
  const [code, setCode] = useState('');
  const [failures, setFailures] = useState(0);
  const [hasPastedNone, setPastedNone] = useState(false);
  const { busy, error, run, clearError } = useAttempt('Не получилось проверить код, попробуй ещё', {
    haptic: true,
    // A count, not a flag: it feeds `shakeKey`, which therefore gets a new value even when two
    // codes fail in a row.
    onFailure: () => {
      setFailures((count) => count + 1);
      setCode('');
    },
  });
  // The note about the clipboard takes precedence over an error from the last check. `change`
  // clears both.
  const problem = hasPastedNone ? 'Не вижу кода — скопируй его из письма' : error;

  const goOn = () => showActionToast({ text: 'Почта подтверждена' });

  const change = (text: string) => {
    clearError();
    setPastedNone(false);
    setCode(text);
    // Uses `text`, because `code` still holds the previous value in this render and would be one
    // digit short.
    if (text.length === EMAIL_CODE_LENGTH) run(() => verifyEmailCode({ code: text }), goOn);
  };

  const paste = async () => {
    const pasted = onlyDigits((await readClipboard()) ?? '', EMAIL_CODE_LENGTH);
    // An incomplete code never reaches the field: what was typed before stays, and the note
    // appears.
    if (pasted.length === EMAIL_CODE_LENGTH) change(pasted);
    else setPastedNone(true);
  };

  return (
    <View style={styles.block}>
      <CodeInput
        digits
        length={EMAIL_CODE_LENGTH}
        value={code}
        onChange={change}
        invalid={problem !== null}
        shakeKey={failures}
        onCard={onCard}
      />
      {problem && <ErrorNote>{problem}</ErrorNote>}
      {canPaste() && <QuietAction title="Вставить код" onPress={paste} disabled={busy} />}
    </View>
  );
}

const styles = StyleSheet.create({ block: { gap: 10 } });
