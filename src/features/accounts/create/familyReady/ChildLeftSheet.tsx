import { View } from 'react-native';
import { Button } from '@/ui/primitives/Button';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { Sheet } from '@/ui/sheet/Sheet';
import { useSheetBody } from '@/ui/sheet/useSheetBody';
import { typesetSmall } from '@/ui/typeset';
import { OffStage } from '../../kit/OffStage';

type Props = {
  /** Open while there is one. */
  name: string | null;
  onClose: () => void;
  onLeave: () => void;
};

/** The large button under the child's form is easily taken for the form's own. */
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
          {/* Lowest, where the second half of a double tap lands. */}
          <Button title="Вернуться и добавить" onPress={onClose} />
        </View>
      </OffStage>
    </Sheet>
  );
}
