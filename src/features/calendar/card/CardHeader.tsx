/*
 * Provides the top row of an event card: a back button on the left, editing and the menu on the
 * right.
 */
import { StyleSheet, View } from 'react-native';
import { spacing, useThemeColor } from '@/design';
import { ChevronLeftIcon, MoreIcon } from '@/design/icons';
import { SkyButton } from '@/ui/primitives/SkyButton';
import { leaveCard } from './leaveCard';
import { PillButton } from './PillButton';

type Props = { editable: boolean; onEdit: () => void; onMenu: () => void };

/**
 * Returns two siblings without a wrapper, because the shell's header row spreads its direct
 * children from edge to edge.
 */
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

/**
 * Also used alone, as the header while a record is loading or can't be shown.
 */
export function BackButton() {
  const { label } = useThemeColor();
  return (
    <SkyButton label="Назад" onPress={leaveCard}>
      <ChevronLeftIcon size={20} color={label} />
    </SkyButton>
  );
}

const styles = StyleSheet.create({
  right: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
});
