/*
 * Takes the current password and a new one typed twice, and sends the change through the session.
 * The three field values are the source: issue, hint and mismatch are worked out from them on each
 * render, so no check has to be reset by hand. The button and the keyboard of the last field both
 * end in `submit`, which does nothing while there is an issue. A failed attempt is shown under the
 * current password if the answer was 403, and below the fields otherwise. Success goes to `onDone`
 * or to a toast, depending on whether the sheet is still open.
 */
import { useRef, useState } from 'react';
import { ApiError, isTransportError } from '@/data/api/errors';
import { useSession } from '@/data/session/SessionProvider';
import { showActionToast } from '@/data/stores/actionToast';
import type { InputRef } from '@/ui/fields/BareInput';
import { ErrorNote } from '@/ui/fields/ErrorNote';
import { Button } from '@/ui/primitives/Button';
import { haptics } from '@/ui/primitives/haptics';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { useStillOpen } from '@/ui/sheet/useStillOpen';
import { useAttempt } from '@/ui/useAttempt';
import { PasswordField } from './PasswordField';
import { newPasswordHint, passwordChangeIssue } from './passwordChange';

/**
 * Follows the error of a 403 when no earlier attempt ended in a transport error.
 */
const FORGOTTEN = 'Не помнишь — выйди и нажми «Не помню пароль» на экране входа.';
/** An earlier answer got lost, so the old password may have been replaced already. */
const MAY_BE_CHANGED =
  'Может быть, новый уже действует: загляни в почту — о смене приходит письмо.';

type Props = { visible: boolean; onDone: () => void };

export function PasswordChangeForm({ visible, onDone }: Props) {
  const { changePassword } = useSession();
  const isInSight = useStillOpen(visible);
  const [current, setCurrent] = useState('');
  const [next, setNext] = useState('');
  const [confirm, setConfirm] = useState('');
  // Chooses the place of the error: under the first field if true, in the `ErrorNote` above the
  // button if false. It stays true while the person types, but without an `error` there is nothing
  // to show.
  const [isWrongCurrent, setWrongCurrent] = useState(false);
  // Nothing here sets it back to false. Say the first attempt loses its connection and the second
  // gets a 403: the first may have reached the server, so the current password typed here may be
  // outdated rather than mistyped, and MAY_BE_CHANGED replaces FORGOTTEN.
  const [isUnsure, setUnsure] = useState(false);
  const nextField = useRef<InputRef>(null);
  const confirmField = useRef<InputRef>(null);

  const { busy, error, run, typing } = useAttempt('Не удалось сменить пароль, попробуй ещё раз', {
    visible,
    unsaved: 'Пароль не изменён',
    // The first flag is set anew on each failure, so a 403 followed by another error moves the
    // message away from the field.
    onFailure: (failure) => {
      setWrongCurrent(failure instanceof ApiError && failure.status === 403);
      if (isTransportError(failure)) setUnsure(true);
    },
  });
  // Only 'same' gets words under a field. The other issues just keep the button disabled, and
  // `hint` and `differs` explain them where they can.
  const issue = passwordChangeIssue({ current, next, confirm });
  const hint = newPasswordHint(next);
  // Waits until the new password is long enough, so one mistake is named at a time. With «пять5»
  // and a different repeat, the hint asks for 3 more characters and the mismatch stays
  // unmentioned.
  const differs = confirm !== '' && confirm !== next && hint === null;

  const submit = () => {
    // The disabled button doesn't cover this case: the keyboard's done key calls `submit`
    // directly.
    if (issue) return;
    run(
      () => changePassword(current, next),
      () => {
        haptics.success();
        // Read from the ref when the answer arrives, not when the request starts, because the
        // sheet may have been closed in between.
        if (isInSight.current) onDone();
        else showActionToast({ text: 'Пароль изменён' });
      },
    );
  };

  return (
    <>
      <ThemedText variant="subhead">
        Новый пароль заработает сразу. На остальных устройствах придётся войти заново.
      </ThemedText>
      <PasswordField
        label="Текущий пароль"
        value={current}
        // Only typing here clears the error: a change in the other fields doesn't correct it.
        onChangeText={typing(setCurrent)}
        placeholder="Твой пароль сейчас"
        autoComplete="current-password"
        problem={isWrongCurrent && error && `${error}. ${isUnsure ? MAY_BE_CHANGED : FORGOTTEN}`}
        returnKeyType="next"
        submitBehavior="submit"
        onSubmitEditing={() => nextField.current?.focus()}
      />
      <PasswordField
        ref={nextField}
        label="Новый пароль"
        value={next}
        onChangeText={setNext}
        placeholder="Придумай новый"
        autoComplete="new-password"
        problem={issue === 'same' && 'Новый пароль совпадает с текущим'}
        hint={hint}
        returnKeyType="next"
        submitBehavior="submit"
        onSubmitEditing={() => confirmField.current?.focus()}
      />
      <PasswordField
        ref={confirmField}
        label="Повтори новый пароль"
        accessibilityLabel="Повтор нового пароля"
        value={confirm}
        onChangeText={setConfirm}
        placeholder="Ещё раз"
        autoComplete="new-password"
        problem={differs && 'Пароли не совпадают'}
        returnKeyType="done"
        onSubmitEditing={submit}
      />
      {error && !isWrongCurrent && <ErrorNote>{error}</ErrorNote>}
      <Button title="Сменить пароль" onPress={submit} disabled={issue !== null} loading={busy} />
    </>
  );
}
