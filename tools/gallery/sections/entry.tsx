/*
 * Shows the parts of the sign-in screens: the top bar, titles, fields, code input, consent, colour
 * cells and call-to-action buttons. `Fields` and `Choices` hold what is typed and chosen, and
 * nothing is sent anywhere. Pressing the main button in `Fields` plays a refused code, and the
 * quiet action takes the refusal back.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { ENTRY_CANVAS, radius, spacing } from '@/design';
import { ConsentCheckbox, EntryTitle, EntryTop, TelegramHint } from '@/features/accounts/kit';
import { BigField, ColorCells } from '@/features/accounts/stage';
import { Confetti } from '@/features/accounts/status';
import { CodeInput } from '@/ui/fields/code/CodeInput';
import { ErrorNote } from '@/ui/fields/ErrorNote';
import { FieldGroup } from '@/ui/fields/FieldGroup';
import { GroupField } from '@/ui/fields/GroupField';
import { QuietAction } from '@/ui/primitives/QuietAction';
import { CtaButton } from '@/ui/stage/CtaButton';
import { EntryStageTheme } from '@/ui/stage/EntryStageTheme';
import { Sample } from '../Sample';

export const title = 'Вход в приложение';

/**
 * The first `Fields` stands inside the stage theme and the second outside it. They are separate
 * instances, so a failure or a consent in one doesn't show in the other.
 */
export default function Entry() {
  return (
    <>
      <EntryStageTheme>
        <View style={{ padding: 20, borderRadius: radius.group, backgroundColor: ENTRY_CANVAS }}>
          <EntryTop onBack={() => {}} />
          <EntryTitle title="Добро пожаловать в семью" subtitle="Осталось два шага" />
          <Fields />
          <Choices />
        </View>
      </EntryStageTheme>
      <Fields />
    </>
  );
}

/** Rendered twice, since `EntryStageTheme` changes how they look. */
function Fields() {
  // Starts partly filled, so both filled and empty places can be seen.
  const [code, setCode] = useState('ТАМ');
  // Counts refusals and serves as both the error flag and the shake key. The first press makes it
  // 1 and turns the error on. The second makes it 2: the error stays, but the key differs again,
  // which a boolean couldn't show. Setting it to 0 clears the error.
  const [failures, setFailures] = useState(0);
  // The main button is disabled until this is true, so a refusal can be played only after consent.
  const [consented, setConsented] = useState(false);
  const invalid = failures > 0;

  return (
    <View style={{ gap: spacing.md, paddingVertical: spacing.md }}>
      <FieldGroup invalid={invalid} shakeKey={failures}>
        <GroupField label="Почта" placeholder="vera@pochta.ru" keyboardType="email-address" />
        <GroupField label="Пароль" secret defaultValue="пароль" invalid={invalid} />
      </FieldGroup>
      <CodeInput value={code} onChange={setCode} invalid={invalid} shakeKey={failures} />
      {invalid && <ErrorNote>Код не подошёл. Попроси того, кто звал, прислать новый.</ErrorNote>}
      <ConsentCheckbox checked={consented} onToggle={setConsented} />
      <TelegramHint>Тамиро живёт и в Телеграме: там тоже можно писать ему</TelegramHint>
      <CtaButton
        title="Дальше"
        arrow
        disabled={!consented}
        onPress={() => setFailures(failures + 1)}
      />
      <QuietAction title="Не сейчас" onPress={() => setFailures(0)} />
    </View>
  );
}

function Choices() {
  const [color, setColor] = useState(3);
  const [name, setName] = useState('');
  // The number of celebrations, used as the key of `Confetti`. Going from 1 to 2 mounts a new one,
  // so the burst starts over even if the last is still on screen. At 0 none is drawn.
  const [burst, setBurst] = useState(0);
  const celebrate = () => setBurst(burst + 1);

  return (
    <View style={{ gap: spacing.md }}>
      <BigField label="Имя" placeholder="Имя" value={name} onChangeText={setName} />
      <ColorCells value={color} onChange={setColor} />
      <Sample name="ink, accent, surface, soft, loading">
        <CtaButton title="Праздник" onPress={celebrate} />
        <CtaButton title="Праздник" tone="accent" arrow onPress={celebrate} />
        <CtaButton title="Праздник" tone="surface" arrow onPress={celebrate} />
        <CtaButton title="Праздник" tone="soft" onPress={celebrate} />
        <CtaButton title="Праздник" loading onPress={celebrate} />
        <CtaButton title="Праздник" loading disabled onPress={celebrate} />
        {burst > 0 && <Confetti key={burst} />}
      </Sample>
    </View>
  );
}
