import { StyleSheet, View } from 'react-native';
import { spacing, useThemeColor } from '@/design';
import { ChevronLeftIcon, MoreIcon } from '@/design/icons';
import { SkyButton } from '@/ui/primitives/SkyButton';
import { useOneTap } from '@/ui/useOneTap';
import { leaveCard } from './leaveCard';
import { PillButton } from './PillButton';

type Props = { editable: boolean; onEdit: () => void; onMenu: () => void };

export function CardHeader({ editable, onEdit, onMenu }: Props) {
  const { label } = useThemeColor();
  return (
    <>
      <BackButton />
      <View style={styles.right}>
        {editable && <PillButton ink label="Изменить" onPress={onEdit} />}
        <SkyButton label="Ещё" onPress={onMenu}>
          <MoreIcon size={20} color={label} />
        </SkyButton>
      </View>
    </>
  );
}

export function BackButton() {
  const { label } = useThemeColor();
  // The form's «Отмена» stands on the same spot: a double tap on it would close the card, too.
  const { once, tapStyle } = useOneTap();
  return (
    <View style={tapStyle}>
      <SkyButton label="Назад" onPress={once(leaveCard)}>
        <ChevronLeftIcon size={20} color={label} />
      </SkyButton>
    </View>
  );
}

const styles = StyleSheet.create({
  right: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
});
