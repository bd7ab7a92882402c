import { useState } from 'react';
import { TextInput, View } from 'react-native';
import { useThemeColor } from '@/design';
import { MemberColorPicker } from '@/ui/colorPicker/MemberColorPicker';
import { takenColorKeys } from '@/ui/colorPicker/takenColorKeys';
import { ThemedText } from '@/ui/primitives/ThemedText';
import {
  InputRow,
  inputStyles,
  Pad,
  parseAliases,
  profileStatus,
  Section,
  StatusLine,
  useProfileAction,
  useProfileForm,
  useProfileSave,
} from '@/ui/settings';
import { ActionChip } from '@/ui/sheet/kit';
import { Sample } from '../Sample';

export const title = 'Профиль';

const family = {
  members: [
    { id: 'vera', colorKey: 0, displayName: 'Вера' },
    { id: 'gleb', colorKey: 1, displayName: 'Глеб' },
    { id: 'grandma', colorKey: 4, displayName: '👵 Бабушка' },
  ],
};

export default function Profile() {
  const [colorKey, setColorKey] = useState(0);
  return (
    <>
      <Sample name="MemberColorPicker">
        <MemberColorPicker
          value={colorKey}
          onChange={setColorKey}
          takenBy={takenColorKeys(family, 'vera')}
        />
      </Sample>
      <ProfileForm />
    </>
  );
}

const NAMES = ['мама', 'мамуля'];

/** The server of this page takes a second to answer. */
function ProfileForm() {
  const palette = useThemeColor();
  const [member, setMember] = useState({ id: 'vera', displayName: 'Вера', aliases: ['мама'] });
  const [requests, setRequests] = useState(0);
  const [saved, setSaved] = useState(false);
  const form = useProfileForm(member);
  const action = useProfileAction('Не удалось сохранить, попробуй ещё раз');
  const submit = useProfileSave({
    form,
    action,
    save: async (change) => {
      setSaved(false);
      setRequests((count) => count + 1);
      await new Promise((answer) => setTimeout(answer, 1000));
      if (change.displayName === 'Ошибка') throw new Error('no');
      setMember((current) => ({ ...current, ...change }));
    },
    onSaved: () => setSaved(true),
  });

  const aliases = parseAliases(form.aliases);
  const toggle = (name: string) => {
    const next = aliases.includes(name) ? aliases.filter((it) => it !== name) : [...aliases, name];
    form.setAliases(next.join(', '));
    submit();
  };
  const status = profileStatus({
    emptyName: !form.name.trim(),
    error: action.error,
    busy: action.busy,
    saved,
  });

  return (
    <Section title="КАК ТЕБЯ ЗОВУТ">
      <InputRow label="Имя">
        <TextInput
          value={form.name}
          onChangeText={form.setName}
          onBlur={submit}
          accessibilityLabel="Имя в профиле"
          style={[inputStyles.input, { color: palette.label }]}
        />
      </InputRow>
      <Pad>
        <View style={{ flexDirection: 'row', gap: 8 }}>
          {NAMES.map((name) => (
            <ActionChip
              key={name}
              label={name}
              accessibilityRole="switch"
              active={aliases.includes(name)}
              onPress={() => toggle(name)}
            />
          ))}
        </View>
        {status && <StatusLine danger={status.danger}>{status.text}</StatusLine>}
        <ThemedText variant="caption">
          На сервере: {member.displayName} ({member.aliases.join(', ')}), запросов: {requests}
        </ThemedText>
      </Pad>
    </Section>
  );
}
