/*
 * Shows the member's calendar colour as a row and opens a sheet to change it. The section owns the
 * open state and the save, and the sheet only reports what was picked. While the colour is being
 * saved, both the row and the picker are disabled.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { FamilyMember } from '@/contracts/members';
import { memberColorByKey, memberColorNames, memberPalette, memberSurface, radius } from '@/design';
import { Section } from '@/ui/screen/Section';
import { GroupError } from '@/ui/settings/ErrorLine';
import { SettingsRow } from '@/ui/settings/SettingsRow';
import { sayOnArrival } from '@/ui/spoken/sayOnArrival';
import { useSave } from '../useSave';
import { ColorSheet } from './ColorSheet';

type Props = { member: FamilyMember; index: number };

export function ColorSection({ member: { colorKey }, index }: Props) {
  const [isOpen, setOpen] = useState(false);
  const { isSaving, error, clearError, save } = useSave(
    'Не удалось изменить цвет, попробуй ещё раз',
  );

  const busy = isSaving('colorKey');
  const { fill } = memberSurface(memberColorByKey(memberPalette, colorKey));

  // Opening and closing both clear the error, so a message from an earlier attempt doesn't greet
  // the member when the sheet opens again.
  const show = (isShown: boolean) => {
    clearError();
    setOpen(isShown);
  };
  const close = () => show(false);
  // The sheet is closed in the callback given to `save`, not on the tap. It therefore stays open
  // during the save, and an error can be shown right beside the picker.
  const pick = (picked: number) =>
    save({ colorKey: picked }, () => {
      sayOnArrival('Сохранено');
      close();
    });

  return (
    <>
      <Section title="ЦВЕТ В КАЛЕНДАРЕ" index={index}>
        <SettingsRow
          icon="palette"
          label="Мой цвет"
          sublabel="Точки у дней, полосы на карточках, аватар"
          right={
            <View
              accessibilityRole="image"
              accessibilityLabel="Текущий цвет"
              style={[styles.dot, { backgroundColor: fill }]}
            />
          }
          accessibilityValue={{ text: memberColorNames[colorKey] }}
          disabled={busy}
          onPress={() => show(true)}
        />
        {/* A save can fail after the sheet was closed. */}
        {error && !isOpen && <GroupError>{error}</GroupError>}
      </Section>
      <ColorSheet
        visible={isOpen}
        onClose={close}
        currentKey={colorKey}
        onPick={pick}
        busy={busy}
        error={error}
      />
    </>
  );
}

const styles = StyleSheet.create({ dot: { width: 28, height: 28, borderRadius: radius.full } });
