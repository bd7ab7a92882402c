/*
 * Shows the member's address and, below it, what can be done with it. A confirmed address leads to
 * the password change; an unconfirmed one gets a field for the code, a way to resend the email and
 * a way to correct the address. The state of that email comes from the parent as `letter`, so its
 * note and waiting time survive when a new address resets the part below.
 */
import { useState } from 'react';
import { EmailCodeEntry } from '@/ui/members/email/EmailCodeEntry';
import { resendWaitLabel } from '@/ui/members/email/resendCooldown';
import { ErrorLine } from '@/ui/settings/ErrorLine';
import { NewsLine, Pad, StatusLine } from '@/ui/settings/form';
import { SettingsRow } from '@/ui/settings/SettingsRow';
import { Divider } from '@/ui/sheet/kit/GroupCard';
import { PasswordChangeSheet } from '../password/PasswordChangeSheet';
import { ChangeAddress } from './ChangeAddress';
import type { Letter } from './useLetter';

/**
 * `letter` matters just while the address is unconfirmed; its fields are then spread as the props
 * of ConfirmAddress.
 */
type Props = { email: string; isConfirmed: boolean; letter: Letter };

export function BoundEmail({ email, isConfirmed, letter }: Props) {
  return (
    <>
      <SettingsRow
        icon="mail"
        label="Вход по почте"
        sublabel={`${email} — ${isConfirmed ? 'подтверждена' : 'не подтверждена'}`}
      />
      <Divider />
      {isConfirmed ? <ChangePassword /> : <ConfirmAddress key={email} {...letter} />}
    </>
  );
}

function ChangePassword() {
  // The sheet stays mounted and is shown through `visible`, so closing it has to come back here
  // through onClose.
  const [isChanging, setChanging] = useState(false);
  return (
    <>
      <SettingsRow
        icon="lock"
        label="Сменить пароль"
        sublabel="Остальные устройства выйдут"
        onPress={() => setChanging(true)}
      />
      <PasswordChangeSheet visible={isChanging} onClose={() => setChanging(false)} />
    </>
  );
}

/** Its `key` resets it for each new address, even if the answer to the change got lost. */
function ConfirmAddress({ wait, note, error, sendAgain, noteFirst, heedPause }: Letter) {
  // While a wait runs, the row is disabled and says how long. At 0 this is undefined, and the
  // filter below drops it, so the spoken label doesn't end in a stray full stop. A change of
  // address shares this wait: it starts one on success, and its failure can set one too.
  const pause = wait > 0 ? `Можно повторить через ${resendWaitLabel(wait)}` : undefined;
  return (
    <>
      <Pad>
        <StatusLine>Введи код из письма — почта подтвердится</StatusLine>
        <EmailCodeEntry onCard />
      </Pad>
      <Divider />
      <SettingsRow
        icon="clock"
        label="Отправить письмо снова"
        sublabel={pause}
        accessibilityLabel={['Отправить письмо подтверждения снова', pause]
          .filter(Boolean)
          .join('. ')}
        trailing="none"
        disabled={wait > 0}
        onPress={sendAgain}
      />
      <Divider />
      <ChangeAddress onChanged={noteFirst} onFailure={heedPause} />
      {(note || error) && (
        <Pad>
          {note && <NewsLine>{note}</NewsLine>}
          {error && <ErrorLine>{error}</ErrorLine>}
        </Pad>
      )}
    </>
  );
}
