/*
 * Lists the purchases that belong to a record and lets each be ticked as bought or put back on the
 * list. Every line has its own mutation, so a request in progress blocks that line and leaves the
 * others usable. If the record isn't confirmed, all lines are disabled and faded.
 */
import { StyleSheet, View } from 'react-native';
import type { CalendarEntryDetail } from '@/contracts/calendar';
import { useUpdatePurchase } from '@/data/records/purchases';
import { useThemeColor } from '@/design';
import { CartIcon } from '@/design/icons';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { SubHeading } from '@/ui/screen/SubHeading';
import { GroupCard } from '@/ui/sheet/kit/GroupCard';
import { CheckBox } from '@/ui/tasks/CheckBox';
import { Tick } from '@/ui/tasks/Tick';
import { rowStyles } from './rowStyles';

export function CardPurchases({ entry: { purchases, status } }: { entry: CalendarEntryDetail }) {
  const { secondaryLabel } = useThemeColor();
  // Otherwise the heading would stand above an empty list.
  if (purchases.length === 0) return null;
  return (
    <GroupCard>
      <View style={[rowStyles.row, styles.head]}>
        <View style={rowStyles.mark}>
          <CartIcon size={18} color={secondaryLabel} />
        </View>
        <SubHeading>Купить</SubHeading>
      </View>
      {purchases.map((purchase) => (
        <PurchaseLine key={purchase.id} purchase={purchase} disabled={status !== 'CONFIRMED'} />
      ))}
    </GroupCard>
  );
}

type LineProps = { purchase: CalendarEntryDetail['purchases'][number]; disabled: boolean };

function PurchaseLine({ purchase: { id, title, boughtAt }, disabled }: LineProps) {
  const { secondaryLabel } = useThemeColor();
  const { mutate, isPending, variables } = useUpdatePurchase();
  // While a request runs, the box shows the value being sent, then `boughtAt` again. For a
  // purchase with `boughtAt` null, a tap sends `bought: true` and ticks the box at once. If the
  // request fails, `boughtAt` is still null and the tick disappears.
  const bought = isPending ? variables.patch.bought === true : boughtAt !== null;

  return (
    <Tick
      label={`${bought ? 'Вернуть в список' : 'Куплено'}: ${title}`}
      checked={bought}
      disabled={disabled || isPending}
      onToggle={() => mutate({ purchaseId: id, patch: { bought: !bought } })}
      style={[rowStyles.row, disabled && styles.disabled]}
    >
      <View style={rowStyles.mark}>
        <CheckBox done={bought} size={26} />
      </View>
      <ThemedText style={[rowStyles.text, bought && [styles.bought, { color: secondaryLabel }]]}>
        {title}
      </ThemedText>
    </Tick>
  );
}

const styles = StyleSheet.create({
  head: { minHeight: 44 },
  bought: { textDecorationLine: 'line-through' },
  disabled: { opacity: 0.6 },
});
