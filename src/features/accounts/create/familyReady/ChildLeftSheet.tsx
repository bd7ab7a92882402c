import { View } from 'react-native';
import { Button } from '@/ui/primitives/Button';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { Sheet } from '@/ui/sheet/Sheet';
import { useSheetBody } from '@/ui/sheet/useSheetBody';
import { typesetSmall } from '@/ui/typeset';
import { OffStage } from '../../kit/OffStage';

type Props = {
  /** The child's name. The sheet is open unless it is null. */
  name: string | null;
  onClose: () => void;
  onLeave: () => void;
};

/**
 * Asks before leaving an unfinished child form, because the screen's large button under it is
 * easily mistaken for the form's own.
 */
export function ChildLeftSheet({ name, onClose, onLeave }: Props) {
  const { shown, visible } = useSheetBody(name);
  return (
    <Sheet visible={visible} title={`${shown} ещё не в семье`} onClose={onClose}>
      <OffStage>
        <ThemedText>
          {typesetSmall(
            'Осталось дать согласие. Ребёнка можно добавить и позже, на вкладке «Семья».',
          )}
        </ThemedText>
        <View style={{ gap: 10 }}>
          <Button
            title="Начать без ребёнка"
            variant="soft"
            onPress={() => {
              onClose();
              onLeave();
            }}
          />
          {/* The lowest button is the safe one: the second tap of a double tap lands there. */}
          <Button title="Вернуться и добавить" onPress={onClose} />
        </View>
      </OffStage>
    </Sheet>
  );
}
