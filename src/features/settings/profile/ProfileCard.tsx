/*
 * Edits the member's name and aliases in a form without a save button. The name is saved when its
 * field is left, the aliases on each change. One line under the form tells how that went, and a
 * success message disappears by itself.
 */
import { useEffect, useState } from 'react';
import type { FamilyMember } from '@/contracts/members';
import { useSession } from '@/data/session/SessionProvider';
import { useFreshMe } from '@/data/session/useFreshMe';
import { useThemeColor } from '@/design';
import { BareInput } from '@/ui/fields/BareInput';
import { nameInput } from '@/ui/fields/nameInput';
import { ADULT_ALIASES, AliasPicker, CHILD_ALIASES } from '@/ui/members/aliases/AliasPicker';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { Section } from '@/ui/screen/Section';
import { InputRow, inputStyles, NewsLine, Pad, StatusLine } from '@/ui/settings/form';
import { useOnChange } from '@/ui/useOnChange';
import { useSelfSavingForm } from '../useSelfSavingForm';
import { profileStatus } from './profileStatus';

/**
 * How long «Сохранено» stays under the form, in milliseconds.
 */
const SAVED_MS = 2000;

type Props = { member: FamilyMember; index: number };

/** The names by which the family and Тамиро call the member. */
export function ProfileCard({ member, index }: Props) {
  const { track } = useThemeColor();
  const { updateSelf } = useSession();
  const [isSaved, setSaved] = useState(false);
  // Name and aliases are sent together, so stale aliases would undo a change from another phone.
  useFreshMe();
  const { values, edit, save, isSaving, error } = useSelfSavingForm(
    { name: member.displayName, aliases: member.aliases },
    {
      id: member.id,
      unsaved: 'Профиль не сохранился',
      // An empty name is never sent. The aliases go without it.
      send: (_news, { name, aliases }) =>
        updateSelf(name ? { displayName: name, aliases } : { aliases }),
    },
  );

  // The end of a save without an error raises the flag, and the start of the next one lowers it.
  useOnChange(isSaving, () => setSaved(!isSaving && !error));
  // The cleanup stops the old timer once the flag drops or the card goes away. If a save ends at 0
  // s and another runs from 1.5 s to 1.8 s, the message stays until 3.8 s and isn't cut off at 2
  // s.
  useEffect(() => {
    if (!isSaved) return;
    const timer = setTimeout(() => setSaved(false), SAVED_MS);
    return () => clearTimeout(timer);
  }, [isSaved]);

  // The picker has no field to leave, so each change is saved at once. The edit must come first,
  // because a save sends what the form holds at that moment.
  const changeAliases = (aliases: string[]) => {
    edit({ aliases });
    save();
  };

  // The name is trimmed for this check, so one made of spaces counts as empty too.
  const status = profileStatus({
    emptyName: !values.name.trim(),
    error,
    busy: isSaving,
    saved: isSaved,
  });

  // Screen readers announce when saving has ended, not when it starts.
  const Line = isSaving ? StatusLine : NewsLine;

  return (
    <Section title="КАК ТЕБЯ ЗОВУТ" index={index}>
      <InputRow label="Имя">
        <BareInput
          {...nameInput}
          accessibilityLabel="Твоё имя"
          value={values.name}
          onChangeText={(name) => edit({ name })}
          onBlur={save}
          returnKeyType="done"
          style={inputStyles.input}
        />
      </InputRow>
      <Pad>
        <ThemedText variant="subhead">Как тебя называют в семье</ThemedText>
        <AliasPicker
          value={values.aliases}
          onChange={changeAliases}
          suggestions={member.role === 'CHILD' ? CHILD_ALIASES : ADULT_ALIASES}
          tone={track}
        />
        {status && <Line danger={status.danger}>{status.text}</Line>}
      </Pad>
    </Section>
  );
}
