/*
 * Lays out the building blocks of a settings screen with fixed texts: the header, a section of
 * rows, a section of confirmations and the headings between lists. The two sections keep separate
 * state, one the digest switch and the other a log of what was confirmed. Presses without a
 * visible result share one empty handler.
 */
import { useState } from 'react';
import { TextInput, View } from 'react-native';
import { useThemeColor } from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { ScreenHeader } from '@/ui/screen/ScreenHeader';
import { Section } from '@/ui/screen/Section';
import { SectionHeader } from '@/ui/screen/SectionHeader';
import { SubHeading } from '@/ui/screen/SubHeading';
import { ConfirmRow } from '@/ui/settings/ConfirmRow';
import { InputRow, inputStyles, Pad, StatusLine } from '@/ui/settings/form';
import { SettingsRow } from '@/ui/settings/SettingsRow';
import { SwitchRow } from '@/ui/settings/SwitchRow';
import { Divider } from '@/ui/sheet/kit/GroupCard';
import { Sample } from '../Sample';

export const title = 'Настройки';

/**
 * Some rows are shown as pressable and need a handler, though nothing should follow. The read-only
 * row gets no onPress at all, which is how it differs from the disabled one: that has a handler
 * and the disabled flag.
 */
const nothing = () => {};

export default function Settings() {
  return (
    <>
      <ScreenHeader
        title="Уведомления и тихие часы"
        onBack={nothing}
        right={<ThemedText variant="subhead">Готово</ThemedText>}
      />
      <Rows />
      <Danger />
      <Sample name="SectionHeader, SubHeading">
        <SectionHeader
          label="ПОКУПКИ"
          counter={12}
          action={{ label: 'Убрать', onPress: nothing }}
        />
        <SectionHeader label="ПРОСРОЧЕНО" tone="danger" counter={2} />
        <SubHeading>На этой неделе</SubHeading>
      </Sample>
    </>
  );
}

function Rows() {
  const palette = useThemeColor();
  // Controls the morning switch and also decides whether the quiet hours row is rendered. The
  // evening switch is held at true and disabled, so it doesn't follow this state.
  const [digest, setDigest] = useState(true);
  // When digest is false, the condition leaves out the quiet hours row and the rows after it close
  // the gap. The name field is uncontrolled: its defaultValue is only the starting text, and what
  // is typed stays in the input itself when a switch renders this section again.
  return (
    <Section title="СВОДКИ" index={1}>
      <SwitchRow
        icon="bell"
        label="Утренняя сводка"
        sublabel="План на день в 9:00"
        value={digest}
        onValueChange={setDigest}
        accessibilityLabel="Утренняя сводка"
      />
      <SwitchRow
        icon="moon"
        label="Вечерняя сводка"
        value
        disabled
        onValueChange={setDigest}
        accessibilityLabel="Вечерняя сводка"
      />
      {digest && (
        <SettingsRow icon="clock" label="Тихие часы" value="22:00 – 8:00" onPress={nothing} />
      )}
      <SettingsRow
        icon="globe"
        label="Часовой пояс"
        sublabel="С устройства"
        value="Петропавловск-Камчатский, МСК+9"
        valueBeside
        onPress={nothing}
      />
      <SettingsRow
        icon="support"
        label="Написать в поддержку"
        trailing="external"
        href="mailto:"
        onPress={nothing}
      />
      <SettingsRow icon="devices" label="Только для чтения" sublabel="Без нажатия и шеврона" />
      <SettingsRow icon="lock" label="Недоступно" disabled onPress={nothing} />
      <InputRow label="Имя">
        <TextInput
          defaultValue="Вера"
          accessibilityLabel="Твоё имя"
          style={[inputStyles.input, { color: palette.label }]}
        />
      </InputRow>
      <Pad>
        <StatusLine>Сохранено</StatusLine>
        <StatusLine danger>Нет связи с сервером, проверь интернет</StatusLine>
      </Pad>
    </Section>
  );
}

/**
 * Both confirmation rows and the step offered before deletion write into one log, which the last
 * status line prints. Downloading first and then confirming the deletion gives "скачано, удалено";
 * before the first step the line says "ничего".
 */
function Danger() {
  const [log, setLog] = useState<string[]>([]);
  // The updater form appends to the latest list, so a step isn't lost when two are noted before
  // the next render.
  const note = (step: string) => setLog((steps) => [...steps, step]);
  // The View at the end makes a row, a divider and a status line one child of the section, where
  // the confirmation rows are children of their own. The neutral row leaves out the optional parts
  // of confirm, so the short form of the question can be compared with the full one.
  return (
    <Section title="УДАЛЕНИЕ" index={2} danger>
      <ConfirmRow
        icon="trash"
        label="Удалить аккаунт"
        sublabel="Вместе со всеми записями"
        confirm={{
          title: 'Удалить аккаунт?',
          points: [
            'Твои личные записи исчезнут сразу',
            'Общие записи останутся семье, но без твоего имени',
          ],
          before: { label: 'Сначала скачать мои данные', onPress: () => note('скачано') },
          undo: 'Передумать можно в течение 30 дней',
          action: 'Удалить',
        }}
        onConfirm={() => note('удалено')}
      />
      <ConfirmRow
        neutral
        label="Выйти"
        confirm={{ title: 'Выйти?', points: ['Войти снова можно по почте'], action: 'Выйти' }}
        onConfirm={() => note('вышел')}
      />
      <View>
        <SettingsRow icon="document" label="Две строки в одном блоке" />
        <Divider />
        <Pad>
          <StatusLine>Итог: {log.join(', ') || 'ничего'}</StatusLine>
        </Pad>
      </View>
    </Section>
  );
}
