import { View } from 'react-native';
import type { CalendarEntry } from '@/contracts/calendar';
import { useThemeColor } from '@/design';
import { ArrowRightIcon, CartIcon, PersonIcon } from '@/design/icons';
import { ActionTile, ActionTiles } from '@/ui/sheet/kit';
import { useOnChange } from '@/ui/useOnChange';
import { useOneTap } from '@/ui/useOneTap';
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
  const { once, tapStyle } = useOneTap();
  const { tomorrow, handOff, target, purchases } = offered;
  // These edits make the sheet taller or shorter and so move the tiles under the finger, and
  // «В покупки» can't be taken back.
  useOnChange(
    [task.startsAt, task.participantIds, task.rewardStars, task.completedAt === null].join(),
    once(() => {}),
  );

  if (!tomorrow && !(handOff && target) && !purchases) return null;
  return (
    <View style={tapStyle}>
      <ActionTiles>
        {tomorrow && (
          <ActionTile
            label="На завтра"
            icon={<ArrowRightIcon size={18} color={label} />}
            disabled={isUpdating}
            onPress={once(on.onTomorrow)}
          />
        )}
        {handOff && target && (
          <ActionTile
            label={`Кому: ${target.displayName}`}
            icon={<PersonIcon size={18} color={label} />}
            disabled={isUpdating}
            onPress={once(() => on.onHandOff(target.id))}
          />
        )}
        {purchases && (
          <ActionTile
            label="В покупки"
            icon={<CartIcon size={18} color={label} />}
            disabled={isBusy}
            onPress={once(on.onPurchases)}
          />
        )}
      </ActionTiles>
    </View>
  );
}
