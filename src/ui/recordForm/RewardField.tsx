/*
 * Lets the user pick how many stars a task earns and, once there are any, whether the work is
 * checked first. Both settings live in one value owned by the parent: each control sends back a
 * copy with its own field replaced, and the next render shows the result.
 */
import { StyleSheet, View } from 'react-native';
import { useThemeColor } from '@/design';
import type { RewardValue } from '@/time/recordForm/draft';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { RewardStar } from '@/ui/rewards/RewardStar';
import { InkSwitch } from '@/ui/tasks/InkSwitch';
import { ChipRow, ChoiceChip } from './pieces/ChoiceChip';
import { FieldSection } from './pieces/FieldSection';
import { formStyles } from './pieces/formStyles';

/**
 * The usual amounts. Another current value joins them in order, so 4 gives 1, 2, 3, 4, 5, while
 * null counts as 1 and the set drops the duplicate.
 */
const STARS = [1, 2, 3, 5];
/**
 * Shared by the visible title and the switch, so that both say the same.
 */
const CHECK_TITLE = 'Проверю, когда сделает';

/**
 * `stars` is null for no reward. Choosing that keeps `needsCheck`, so the switch stands as before
 * when stars are picked again.
 */
type Props = { value: RewardValue; onChange: (value: RewardValue) => void };

export function RewardField({ value, onChange }: Props) {
  const { tabActiveFill } = useThemeColor();
  // «За 4 звезды» was said in words.
  const choices = [...new Set([...STARS, value.stars ?? 1])].sort((one, other) => one - other);
  return (
    <FieldSection label="Звёзды за задание">
      <ChipRow>
        <ChoiceChip
          paper
          share={2}
          label="Без звёзд"
          selected={value.stars === null}
          onPress={() => onChange({ ...value, stars: null })}
        />
        {choices.map((stars) => (
          <ChoiceChip
            key={stars}
            paper
            share={1}
            label={`${stars}`}
            accessibilityLabel={`Звёзд: ${stars}`}
            selected={value.stars === stars}
            onPress={() => onChange({ ...value, stars })}
          >
            <RewardStar size={15} dim={value.stars !== stars} />
          </ChoiceChip>
        ))}
      </ChipRow>
      {value.stars !== null && (
        <View
          style={[
            formStyles.block,
            formStyles.row,
            styles.check,
            { backgroundColor: tabActiveFill },
          ]}
        >
          <View style={formStyles.fill}>
            {/* Screen readers get it from the switch. */}
            <ThemedText variant="bodyMedium" importantForAccessibility="no">
              {CHECK_TITLE}
            </ThemedText>
            <ThemedText variant="subhead">
              {value.needsCheck
                ? 'Звёзды — после «Засчитать»'
                : 'Звёзды — сразу по отметке «Сделал»'}
            </ThemedText>
          </View>
          <InkSwitch
            value={value.needsCheck}
            onValueChange={(needsCheck) => onChange({ ...value, needsCheck })}
            accessibilityLabel={CHECK_TITLE}
          />
        </View>
      )}
    </FieldSection>
  );
}

const styles = StyleSheet.create({ check: { paddingVertical: 10 } });
