import type { CalendarEntry } from '@/contracts/calendar';
import { useThemeColor } from '@/design';
import { ArrowRightIcon, CartIcon, PersonIcon } from '@/design/icons';
import { ActionTile, ActionTiles } from '@/ui/sheet/kit';
import type { quickActionsOf } from '../taskChanges';

type Props = {
  task: CalendarEntry;
  offered: ReturnType<typeof quickActionsOf>;
  isUpdating: boolean;
  isBusy: boolean;
  onTomorrow: () => void;
  onHandOff: (memberId: string) => void;
  onPurchases: () => void;
};

export function QuickActions({ task, offered, isUpdating, isBusy, ...on }: Props) {
  const { label } = useThemeColor();
  const { tomorrow, handOff, target, purchases } = offered;

  if (!tomorrow && !(handOff && target) && !purchases) return null;
  return (
    <ActionTiles>
      {tomorrow && (
        <ActionTile
          label="На завтра"
          icon={<ArrowRightIcon size={18} color={label} />}
          disabled={isUpdating}
          onPress={on.onTomorrow}
        />
      )}
      {handOff && target && (
        <ActionTile
          label={`Кому: ${target.displayName}`}
          icon={<PersonIcon size={18} color={label} />}
          disabled={isUpdating}
          onPress={() => on.onHandOff(target.id)}
        />
      )}
      {purchases && (
        <ActionTile
          label="В покупки"
          icon={<CartIcon size={18} color={label} />}
          disabled={isBusy}
          onPress={on.onPurchases}
        />
      )}
    </ActionTiles>
  );
}
