/*
 * Shows the password form in a sheet and, after a successful change, the confirmation in its
 * place. The sheet stays mounted around a keyed body: a new key makes React drop the old body, and
 * with it the typed passwords and the done flag.
 */
import { useState } from 'react';
import { Sheet } from '@/ui/sheet/Sheet';
import { useSheetBody } from '@/ui/sheet/useSheetBody';
import { PasswordChanged } from './PasswordChanged';
import { PasswordChangeForm } from './PasswordChangeForm';

type Props = { visible: boolean; onClose: () => void };

export function PasswordChangeSheet({ visible, onClose }: Props) {
  const { key } = useSheetBody(visible);
  return (
    <Sheet visible={visible} title="Сменить пароль" onClose={onClose}>
      <Change key={key} visible={visible} onClose={onClose} />
    </Sheet>
  );
}

/** The state of one opening of the sheet. The next opening starts afresh. */
function Change({ visible, onClose }: Props) {
  // Goes one way, from form to confirmation. Only a remount under a new key brings the form back.
  const [isDone, setDone] = useState(false);
  if (isDone) return <PasswordChanged onClose={onClose} />;
  return <PasswordChangeForm visible={visible} onDone={() => setDone(true)} />;
}
