import { createStore } from '@/data/stores/createStore';

type Report = { viewableItems: readonly { key: string }[] };

export type Sight = ReturnType<typeof createSight>;

/** The visible rows. In a store, so that scrolling re-renders only components that need them. */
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
    // For long cards: 40 % of a card with thirty records never fit on the screen.
    {
      viewabilityConfig: { id: 'screen', viewAreaCoveragePercentThreshold: 40 },
      onViewableItemsChanged: report('screen'),
    },
  ];

  return { visible, followsEnd, watchers };
}
