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

/** Asks first, because the screen's button is easily mistaken for that of the child form above. */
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
