/*
 * Collects an email address and a password and binds them to the current member. The keyboard and
 * the button both end in `bind`, which checks the input, sends it through useAttempt and reports
 * the address to the parent on success. The parent then notes that an email was sent; that note
 * lives outside this form, so it outlasts the switch to the bound address.
 */
import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { PASSWORD_MIN_LENGTH } from '@/contracts/accountConstants';
import { useSession } from '@/data/session/SessionProvider';
import { spacing, useThemeColor } from '@/design';
import type { InputRef } from '@/ui/fields/BareInput';
import { emailInput } from '@/ui/fields/emailInput';
import { GroupField } from '@/ui/fields/GroupField';
import { Button } from '@/ui/primitives/Button';
import { ErrorLine } from '@/ui/settings/ErrorLine';
import { Pad, StatusLine } from '@/ui/settings/form';
import { Divider } from '@/ui/sheet/kit/GroupCard';
import { useAttempt } from '@/ui/useAttempt';

/** Adds an email address and a password for a member who has joined with a code only. */
export function BindEmailForm({ onBound }: { onBound: (email: string) => void }) {
  const { bindEmail } = useSession();
  const { busy, error, run } = useAttempt('Не удалось привязать, попробуй ещё раз', {
    unsaved: 'Почта не привязана',
  });
  const [email, setEmail] = useState('');
  const [password, setPassword] = useState('');
  // Lets the email field's "next" key move the focus here. That field submits without blurring, so
  // the focus goes straight from one field to the other.
  const passwordField = useRef<InputRef>(null);
  // The password's rules are only in its placeholder, so placeholders have more contrast here.
  const look = { style: styles.field, placeholderTextColor: useThemeColor().tertiaryLabel };
  // A light check that catches unfinished input: an "@" anywhere is enough, and judging the
  // address is left to bindEmail. The password must have at least PASSWORD_MIN_LENGTH characters,
  // and spaces count.
  const isReady = !busy && email.includes('@') && password.length >= PASSWORD_MIN_LENGTH;

  const bind = async () => {
    // The "done" key gets here even while the button is disabled, so this check also stops a
    // second request during the first.
    if (!isReady) return;
    // Spaces around the address are cut, as keyboards like to add one after a suggestion. The
    // password goes out exactly as typed, because a space may be part of it.
    const address = email.trim();
    // After a failure both fields keep their text, so the member can try again, and onBound isn't
    // called.
    if (await run(() => bindEmail(address, password))) onBound(address);
  };

  return (
    <>
      <Pad>
        <StatusLine>
          Привяжи почту и придумай пароль — они вернут тебя в семью, даже если сессия потеряется
        </StatusLine>
      </Pad>
      <Divider />
      <GroupField
        {...emailInput}
        {...look}
        label="Почта для входа"
        value={email}
        onChangeText={setEmail}
        returnKeyType="next"
        submitBehavior="submit"
        onSubmitEditing={() => passwordField.current?.focus()}
      />
      <Divider />
      <GroupField
        {...look}
        ref={passwordField}
        label="Пароль"
        value={password}
        onChangeText={setPassword}
        placeholder={`Минимум ${PASSWORD_MIN_LENGTH} символов`}
        secret
        autoComplete="new-password"
        returnKeyType="done"
        onSubmitEditing={bind}
      />
      <Pad>
        {error && <ErrorLine>{error}</ErrorLine>}
        <Button
          variant="soft"
          title="Привязать почту"
          onPress={bind}
          disabled={!isReady}
          loading={busy}
        />
      </Pad>
    </>
  );
}

const styles = StyleSheet.create({ field: { paddingHorizontal: spacing.md } });
