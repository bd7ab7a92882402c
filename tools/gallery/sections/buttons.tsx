/*
 * Shows each text variant of the design on a line of its own, then the buttons by variant, size
 * and state, and last the pressable scale and the typing dots. The variants are read from the
 * `text` table, so a new one appears here without an edit. The buttons have no handlers, since
 * only their look is shown.
 */
import { View } from 'react-native';
import { radius, type TextVariant, text, useThemeColor } from '@/design';
import { PlusIcon } from '@/design/icons';
import { Button } from '@/ui/primitives/Button';
import { PressScale } from '@/ui/primitives/PressScale';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { TypingDots } from '@/ui/TypingDots';
import { Sample } from '../Sample';

/**
 * `sections.ts` reads this export by name for the heading, so it must stay called `title`. The id
 * comes from the file's path instead: `./buttons.tsx` becomes `buttons`.
 */
export const title = 'Текст и кнопки';

export default function Buttons() {
  const palette = useThemeColor();
  return (
    <>
      {(Object.keys(text) as TextVariant[]).map((variant) => (
        <ThemedText key={variant} variant={variant}>
          {variant} Съешь ещё булочек
        </ThemedText>
      ))}
      <Sample name="primary, soft, danger">
        <Button title="Сохранить" />
        <Button title="Не сейчас" variant="soft" />
        <Button title="Удалить семью" variant="danger" />
      </Sample>
      <Sample name="large, disabled, loading">
        <Button title="Присоединиться к семье" large />
        <Button title="Сохранить" disabled />
        <Button title="Сохранить" loading />
        <Button title="Не сейчас" variant="soft" large loading />
      </Sample>
      <Sample name="Длинная подпись">
        <Button title="Пригласить бабушку Константина Вячеславовича в семью" variant="soft" />
      </Sample>
      <Sample name="PressScale, TypingDots" row>
        <PressScale
          haptic
          accessibilityRole="button"
          accessibilityLabel="Добавить"
          style={{ padding: 14, borderRadius: radius.full, backgroundColor: palette.accent }}
        >
          <PlusIcon color={palette.accentContrast} />
        </PressScale>
        <View style={{ paddingHorizontal: 16 }}>
          <TypingDots color={palette.secondaryLabel} />
        </View>
        <TypingDots color={palette.accent} size={10} />
      </Sample>
    </>
  );
}
