/*
 * Offers up to three shortcuts under a task, depending on what `offered` allows. The first two
 * save a change, wait for the result and then move the screen reader's stop, since the pressed
 * tile may be gone by then. The third only calls its handler.
 */
import type { CalendarEntry } from '@/contracts/calendar';
import { useThemeColor } from '@/design';
import { ArrowRightIcon, CartIcon, PersonIcon } from '@/design/icons';
import { useNextRow } from '@/ui/lists/useNextRow';
import { ActionTile, ActionTiles } from '@/ui/sheet/kit';
import type { quickActionsOf } from '../taskChanges';

/**
 * In the order in which the tiles are drawn, because goOnFrom gets this list to find the next
 * stop. A new tile needs its name here and in noteStop.
 */
const TILES = ['tomorrow', 'handOff', 'purchases'] as const;
type Tile = (typeof TILES)[number];

type Props = {
  task: CalendarEntry;
  offered: ReturnType<typeof quickActionsOf>;
  isUpdating: boolean;
  isBusy: boolean;
  /** Both resolve to whether the change is saved. */
  onTomorrow: () => Promise<boolean>;
  onHandOff: (memberId: string) => Promise<boolean>;
  /**
   * Returns nothing to wait for, so this tile tells no news and is disabled by `isBusy` instead of
   * `isUpdating`.
   */
  onPurchases: () => void;
};

export function QuickActions({ task, offered, isUpdating, isBusy, ...on }: Props) {
  const { label } = useThemeColor();
  const { tomorrow, handOff, target, purchases } = offered;
  const { noteStop, goOnFrom, returnTo } = useNextRow();
  // The pressed action disappears, or is offered for somebody else.
  const tellSaved = async (tile: Tile, isSaved: Promise<boolean>, news: string) => {
    // The change is already under way when its promise arrives here. True moves on with the news;
    // false puts the stop back on the same tile, which is still offered.
    if (await isSaved) goOnFrom(tile, TILES, news);
    else returnTo(tile);
  };

  // Stands after the hooks, which must run on every render. `handOff` without a target counts as
  // nothing: if the other two are false as well, no empty container is left.
  if (!tomorrow && !(handOff && target) && !purchases) return null;
  return (
    <ActionTiles>
      {tomorrow && (
        <ActionTile
          label="На завтра"
          icon={<ArrowRightIcon size={18} color={label} />}
          ref={(stop) => noteStop('tomorrow', stop)}
          disabled={isUpdating}
          onPress={() => tellSaved('tomorrow', on.onTomorrow(), 'Перенесено на завтра')}
        />
      )}
      {handOff && target && (
        <ActionTile
          label={`Кому: ${target.displayName}`}
          icon={<PersonIcon size={18} color={label} />}
          ref={(stop) => noteStop('handOff', stop)}
          disabled={isUpdating}
          onPress={() =>
            tellSaved('handOff', on.onHandOff(target.id), `Теперь делает ${target.displayName}`)
          }
        />
      )}
      {purchases && (
        <ActionTile
          label="В покупки"
          icon={<CartIcon size={18} color={label} />}
          ref={(stop) => noteStop('purchases', stop)}
          disabled={isBusy}
          onPress={on.onPurchases}
        />
      )}
    </ActionTiles>
  );
}
