/*
 * Picks a price from four chips or from a field for any other number. The price belongs to the
 * parent and stays a string; only `isTyping` is kept here, to decide whether the field or a chip
 * shows it.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { MAX_PRIZE_PRICE } from '@/contracts/constants';
import { starsLabel } from '@/contracts/starWording';
import { fontFamily, radius, spacing, useThemeColor } from '@/design';
import { ActionChip, SheetInput } from '@/ui/sheet/kit';
import { chipShape } from '@/ui/sheet/kit/ActionChip';
import { ChipBlock } from '../../ChipBlock';
import { isValidPrice } from './prizeForm';

/**
 * Strings, because they are compared with the typed text as it is: «010» lights no chip, though it
 * is saved as 10.
 */
const PRICE_CHIPS = ['5', '10', '20', '50'];

type Props = { price: string; onChange: (price: string) => void };

export function PriceBlock({ price, onChange }: Props) {
  const { danger } = useThemeColor();
  // The way to 100 leads through 10: the field hands its number over to a chip only on blur.
  const [isTyping, setTyping] = useState(false);

  const type = (text: string) => {
    setTyping(true);
    onChange(text.replace(/\D/g, ''));
  };
  // Ends typing, so the field empties and only the chip shows the price.
  const pick = (chip: string) => {
    setTyping(false);
    onChange(chip);
  };

  // The length limit alone isn't enough: with a maximum of 1000 the field still takes 1001, which
  // `isValidPrice` rejects and the red colour marks. An empty field isn't marked.
  return (
    <ChipBlock heading="Цена в звёздах">
      {PRICE_CHIPS.map((chip) => (
        <ActionChip
          key={chip}
          accessibilityRole="radio"
          accessibilityLabel={starsLabel(Number(chip))}
          label={chip}
          active={price === chip}
          onPress={() => pick(chip)}
        />
      ))}
      <SheetInput
        accessibilityLabel="Своя цена"
        placeholder="Своя"
        keyboardType="number-pad"
        maxLength={String(MAX_PRIZE_PRICE).length}
        value={isTyping || !PRICE_CHIPS.includes(price) ? price : ''}
        onChangeText={type}
        onBlur={() => setTyping(false)}
        style={[styles.own, price !== '' && !isValidPrice(price) && { color: danger }]}
      />
    </ChipBlock>
  );
}

const styles = StyleSheet.create({
  own: {
    width: 72,
    flexGrow: 1,
    height: chipShape.chip.height,
    paddingVertical: 0,
    paddingHorizontal: spacing.sm,
    borderRadius: radius.full,
    textAlign: 'center',
    fontSize: 15,
    fontFamily: fontFamily.textBold,
  },
});
