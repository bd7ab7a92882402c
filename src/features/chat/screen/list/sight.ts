import { createStore } from '@/data/stores/createStore';

type Report = { viewableItems: readonly { key: string }[] };

export type Sight = ReturnType<typeof createSight>;

/** What the list shows. Kept out of its state: scrolling redraws only who asks. */
export function createSight() {
  const visible = createStore<ReadonlySet<string> | null>(null);
  const followsEnd = createStore(true);
  const keysBy = { item: [] as string[], screen: [] as string[] };

  const report =
    (measure: keyof typeof keysBy) =>
    ({ viewableItems }: Report) => {
      keysBy[measure] = viewableItems.map(({ key }) => key);
      visible.set(new Set([...keysBy.item, ...keysBy.screen]));
    };

  const watchers = [
    {
      viewabilityConfig: { id: 'item', itemVisiblePercentThreshold: 40 },
      onViewableItemsChanged: report('item'),
    },
    // Of a card with thirty records that much never fits on the screen.
    {
      viewabilityConfig: { id: 'screen', viewAreaCoveragePercentThreshold: 40 },
      onViewableItemsChanged: report('screen'),
    },
  ];

  return { visible, followsEnd, watchers };
}
