/*
 * Lets a member replace an address, in a form that opens in the place of its own row.
 * ChangeAddress decides which of the two is shown; NewAddress holds the text and the request.
 * Success goes to the parent, which notes the new email and starts the wait, and a failure goes
 * there as well, since it may say how long to wait.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSession } from '@/data/session/SessionProvider';
import { spacing, useThemeColor } from '@/design';
import { emailInput } from '@/ui/fields/emailInput';
import { GroupField } from '@/ui/fields/GroupField';
import { Button } from '@/ui/primitives/Button';
import { QuietAction } from '@/ui/primitives/QuietAction';
import { ErrorLine } from '@/ui/settings/ErrorLine';
import { Pad } from '@/ui/settings/form';
import { SettingsRow } from '@/ui/settings/SettingsRow';
import { useFormInPlace } from '@/ui/spoken/useFormInPlace';
import { useAttempt } from '@/ui/useAttempt';

type Props = { onChanged: (email: string) => void; onFailure: (failure: unknown) => void };

/** For a mistyped address, whose emails nobody will ever read. */
export function ChangeAddress(props: Props) {
  // The row takes openerRef so that the hook can reach it; the form replaces the row instead of
  // appearing below it.
  const { isOpen, openerRef, open, close } = useFormInPlace();
  if (isOpen) return <NewAddress {...props} onClose={close} />;
  return (
    <SettingsRow
      ref={openerRef}
      icon="mail"
      label="Сменить почту"
      sublabel="Если в адресе опечатка"
      trailing="none"
      onPress={open}
    />
  );
}

function NewAddress({ onChanged, onFailure, onClose }: Props & { onClose: () => void }) {
  const { changeEmail } = useSession();
  // A failure goes two ways: `error` is shown in this form, and onFailure hands the raw failure to
  // the parent, which looks for a waiting time in it.
  const { busy, error, run, typing } = useAttempt('Не удалось сменить почту, попробуй ещё раз', {
    unsaved: 'Почта не изменилась',
    onFailure,
  });
  // Lives as long as the form is open, so closing and opening it again starts with an empty field.
  const [email, setEmail] = useState('');
  const look = { style: styles.field, placeholderTextColor: useThemeColor().tertiaryLabel };
  const isReady = !busy && email.includes('@');

  const change = async () => {
    // The keyboard's "send" key calls this directly, whatever the button's state, so an unfinished
    // address or a running request has to be stopped here.
    if (!isReady) return;
    const address = email.trim();
    // On failure the form stays open with the typed address and the error. On success the parent
    // hears of the address first, trimmed as it was sent, and then the form closes.
    if (!(await run(() => changeEmail(address)))) return;
    onChanged(address);
    onClose();
  };

  return (
    <>
      <GroupField
        {...emailInput}
        {...look}
        label="Новая почта"
        value={email}
        onChangeText={typing(setEmail)}
        autoFocus
        returnKeyType="send"
        submitBehavior="submit"
        onSubmitEditing={change}
      />
      <Pad>
        {error && <ErrorLine>{error}</ErrorLine>}
        <Button
          variant="soft"
          title="Отправить на новый адрес"
          onPress={change}
          disabled={!isReady}
          loading={busy}
        />
        <QuietAction title="Оставить как есть" onPress={onClose} disabled={busy} />
      </Pad>
    </>
  );
}

const styles = StyleSheet.create({ field: { paddingHorizontal: spacing.md } });
