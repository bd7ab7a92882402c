/*
 * Explains how stars work and offers a few prizes to begin with. A chip passes its template up
 * through `onPick`, and nothing is saved here. AdultBoard keeps that template in its state and
 * hands it to the prize sheet as the source. The last chip passes the blank form instead of a
 * starter.
 */
import { StyleSheet, View } from 'react-native';
import { fontFamily, spacing } from '@/design';
import { Mascot } from '@/ui/mascot/Mascot';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { RewardCard } from '@/ui/rewards/RewardCard';
import { ActionChip } from '@/ui/sheet/kit';
import { typesetSmall } from '@/ui/typeset';
import { BLANK_PRIZE, type PrizeTemplate } from '../sheet/prizeForm';

/**
 * The title is also the React key of its chip, so titles must differ. Title and price make up the
 * label, as in «Выбрать ужин · 10», while `repeatable` isn't visible on the chip and just travels
 * with the template.
 */
const STARTER_PRIZES: readonly PrizeTemplate[] = [
  { title: 'Час мультиков', price: 5, repeatable: true },
  { title: 'Выбрать ужин', price: 10, repeatable: true },
  { title: 'Поход в кино', price: 20, repeatable: true },
];

type Props = { kidName: string; onPick: (template: PrizeTemplate) => void };

/** For a family that has no prize yet: what stars are for, and where to begin. */
export function RewardsIntro({ kidName, onPick }: Props) {
  // The name opens the sample chat message. AdultBoard passes the first child's, so in a family
  // with several children the sample mentions one of them.
  return (
    <RewardCard>
      <View style={styles.head}>
        <Mascot size={64} />
        <ThemedText variant="title" accessibilityRole="header" style={styles.title}>
          Звёзды за дела
        </ThemedText>
      </View>
      <ThemedText>
        {typesetSmall(
          'Дай задание со звёздами, ребёнок отметит «Готово», ты засчитаешь — а звёзды он обменяет на приз.',
        )}
      </ThemedText>
      <ThemedText variant="subhead">
        {typesetSmall(
          `Можно сказать в чат: «${kidName}: убрать комнату за 3 звезды». Начни с приза:`,
        )}
      </ThemedText>
      <View style={styles.chips}>
        {STARTER_PRIZES.map((starter) => (
          <ActionChip
            key={starter.title}
            label={`${starter.title} · ${starter.price}`}
            onPress={() => onPick(starter)}
          />
        ))}
        <ActionChip active label="Свой приз" onPress={() => onPick(BLANK_PRIZE)} />
      </View>
    </RewardCard>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { flex: 1, fontSize: 20, lineHeight: 26, fontFamily: fontFamily.displaySemi },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
});
