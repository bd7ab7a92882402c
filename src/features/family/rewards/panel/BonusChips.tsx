/*
 * Changes a child's balance by fixed steps, one chip per step. A single mutation serves the row,
 * so a pending booking disables every chip until it settles. Haptics and the burst answer the
 * press itself, before the outcome is known.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { FamilyMember } from '@/contracts/members';
import { starsLabel } from '@/contracts/starWording';
import { useStarBonus } from '@/data/records/rewards';
import { fontFamily, radius, spacing, useThemeColor } from '@/design';
import { haptics } from '@/ui/primitives/haptics';
import { PressScale } from '@/ui/primitives/PressScale';
import { StarBurst } from '@/ui/rewards/motion/StarBurst';
import { signedStars } from './panelWording';

/**
 * The sign picks a chip's wording, colours, haptics and burst, and zero would count as a penalty.
 * The value is also the React key, so the steps must differ.
 */
const STEPS = [-1, 1, 3];

type Props = { child: FamilyMember; balance: number };

/** Gives or takes stars. There is no optimistic update: the balance waits for the service. */
export function BonusChips({ child, balance }: Props) {
  const { mutate: book, isPending } = useStarBonus();

  // A deduction is disabled when it would take the balance below zero. At 0 the -1 chip is off,
  // because 0 - 1 is negative; at 1 it works, because the result is exactly 0. Bonuses have no
  // such limit.
  return (
    <View style={styles.chips}>
      {STEPS.map((step) => (
        <BonusChip
          key={step}
          step={step}
          name={child.displayName}
          disabled={isPending || (step < 0 && balance + step < 0)}
          onPress={() => book({ memberId: child.id, delta: step })}
        />
      ))}
    </View>
  );
}

type ChipProps = { step: number; name: string; disabled: boolean; onPress: () => void };

function BonusChip({ step, name, disabled, onPress }: ChipProps) {
  const palette = useThemeColor();
  // A count instead of a flag, so that a second bonus changes `fire` again and can set off another
  // burst.
  const [bursts, setBursts] = useState(0);
  const isBonus = step > 0;

  const press = () => {
    if (isBonus) {
      haptics.success();
      setBursts(bursts + 1);
    } else {
      haptics.tap();
    }
    // Comes after the feedback in both cases, and a booking that fails later doesn't take that
    // feedback back.
    onPress();
  };

  return (
    <View style={styles.place}>
      <PressScale
        to={0.95}
        accessibilityRole="button"
        accessibilityLabel={`${isBonus ? 'Добавить' : 'Снять'} ${starsLabel(Math.abs(step), 'accusative')}`}
        accessibilityHint={`${name}: ${isBonus ? 'бонус' : 'штраф'}`}
        disabled={disabled}
        onPress={press}
        style={[
          styles.chip,
          { backgroundColor: isBonus ? palette.accentSoft : palette.track },
          disabled && styles.disabled,
        ]}
      >
        <Text
          style={[styles.label, { color: isBonus ? palette.accentText : palette.secondaryLabel }]}
        >
          {signedStars(step)}
        </Text>
      </PressScale>
      {/* Outside the chip, which is dimmed while its request is pending. */}
      {isBonus && <StarBurst fire={bursts} />}
    </View>
  );
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', gap: spacing.sm },
  place: { flex: 1 },
  chip: {
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.full,
  },
  label: { fontSize: 17, lineHeight: 22, fontFamily: fontFamily.textHeavy },
  disabled: { opacity: 0.5 },
});
