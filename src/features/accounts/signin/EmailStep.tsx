/*
 * Draws the first login step, with a hint for those without a password; the address lives in the
 * parent and so outlasts this step.
 */
import { emailInput } from '@/ui/fields/emailInput';
import { Appear } from '@/ui/screen/Appear';
import { EntryTitle, Strong, TelegramHint } from '../kit';
import { BigField } from '../stage';

/**
 * `onSubmit` comes straight from the keyboard; the parent ignores it while the address has no @.
 */
type Props = { email: string; onEmail: (email: string) => void; onSubmit: () => void };

/**
 * The field's `submitBehavior` keeps the focus after the return key, so typing can go on if the
 * address wasn't accepted.
 */
export function EmailStep({ email, onEmail, onSubmit }: Props) {
  return (
    <>
      <EntryTitle
        beforeField
        title="С возвращением"
        subtitle="Почта и пароль вернут тебя в семью на любом устройстве"
        step={1}
      />
      <Appear index={2}>
        <BigField
          {...emailInput}
          label="Почта"
          value={email}
          onChangeText={onEmail}
          autoFocus
          returnKeyType="next"
          submitBehavior="submit"
          onSubmitEditing={onSubmit}
        />
      </Appear>
      <TelegramHint step={3}>
        Без пароля: отправь боту Тамиро <Strong>/app</Strong> — пришлём ссылку для входа
      </TelegramHint>
    </>
  );
}
