/*
 * Shows the shopping list: a field for adding, the rows still to buy, the bought ones as chips,
 * and the sheet of the opened purchase. Ticks go through usePurchaseTicks, and useBought tells
 * their state before the list itself has caught up. The rows are built from three ages of the same
 * list, so that they don't jump while somebody is ticking or reading. The handlers therefore have
 * to distinguish what is shown from what is latest, both for purchases and for errors.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { Purchase } from '@/contracts/lists';
import { CHECK_CONNECTION } from '@/data/api/errors';
import { onReconnect } from '@/data/offline/connectivity';
import { useClearBoughtPurchases, usePurchases } from '@/data/records/purchases';
import { useMe } from '@/data/session/useMe';
import { spacing, useThemeColor } from '@/design';
import { PageRows } from '@/ui/lists/PageRows';
import { useReadsOn, useTopInSight } from '@/ui/lists/ScrollPage';
import { holdStill, useHeldStill } from '@/ui/lists/useHeldStill';
import { useNextRow } from '@/ui/lists/useNextRow';
import { haptics } from '@/ui/primitives/haptics';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { say } from '@/ui/spoken/say';
import { useScreenReader } from '@/ui/spoken/useScreenReader';
import { AwaitedList } from '@/ui/states/AwaitedList';
import { TICKED } from '@/ui/tasks/Tick';
import { useAttempt } from '@/ui/useAttempt';
import { useStableCallback } from '@/ui/useStableCallback';
import type { SectionProps } from '../ListsSection';
import { AddPurchaseField } from './AddPurchaseField';
import { BoughtChips } from './BoughtChips';
import { BoughtHeader } from './BoughtHeader';
import { ListErrorNote } from './ListErrorNote';
import { PurchaseRow } from './PurchaseRow';
import { PurchaseSheet } from './PurchaseSheet';
import { type PurchasesRow, purchaseRows } from './purchaseRows';
import { useShoppingMode } from './shoppingMode';
import { useBought, usePurchaseTicks } from './usePurchaseTicks';

const BACK = 'снова в списке';

export function PurchasesView(section: SectionProps) {
  const query = usePurchases();
  // An empty array is truthy, so an empty list goes on to ShoppingList, which has its own text for
  // it. Just missing data waits here.
  if (!query.data) return <AwaitedList query={query} rows={4} />;
  return <ShoppingList {...section} purchases={query.data} />;
}

function ShoppingList({ purchases, ...section }: SectionProps & { purchases: Purchase[] }) {
  const { members } = section;
  const { memberId } = useMe();
  const { secondaryLabel } = useThemeColor();
  const { height } = useWindowDimensions();
  const shopping = useShoppingMode();
  const hasScreenReader = useScreenReader();
  const [openId, setOpenId] = useState<string | null>(null);
  const bought = useBought();
  const ticks = usePurchaseTicks();
  const { mutateAsync: clearBought } = useClearBoughtPurchases();
  const clearing = useAttempt(CHECK_CONNECTION, { visible: useTopInSight() });
  // Purchases and errors are held back together, so that neither a moved row nor an error note
  // shifts the list under a finger that is ticking.
  const shown = useHeldStill({
    purchases,
    tickError: ticks.error,
    clearError: clearing.error,
  });
  // A second, older copy that decides the order of the rows to buy while somebody reads further
  // down.
  const placed = useHeldStill(purchases, useReadsOn());
  // The count includes ticks that are still being sent, so the header can show 3 while the settled
  // list has 2 bought purchases.
  const rows = purchaseRows({
    latest: purchases,
    settled: shown.purchases,
    placed,
    boughtCount: [...bought.values()].filter(Boolean).length,
    shopping,
  });
  const nextRow = useNextRow();
  // The chips have their own order of stops, apart from the rows to buy: putting one back goes on
  // to another chip.
  const nextChip = useNextRow();
  const trouble = shown.tickError ?? shown.clearError;

  // Looked up in the latest list by id, so the sheet gets fresh data, and a purchase that
  // disappears takes its sheet with it.
  const open = purchases.find(({ id }) => id === openId);
  // Otherwise a purchase that its author hides and shows again would open by itself.
  if (openId && !open) setOpenId(null);

  const tick = (id: string, isBought: boolean) => {
    // An error that is still held back has not been read yet.
    if (shown.tickError === ticks.error) ticks.clearError();
    // Called before the tick is sent, so that the rows are already held when the list changes.
    holdStill();
    ticks.send({ id, bought: isBought });
  };
  // The ids in the order of the held-back list, filtered by the newest tick state. With bread and
  // milk unticked and soap ticked, false gives bread and milk.
  const idsOf = (isBought: boolean) =>
    shown.purchases.map(({ id }) => id).filter((id) => bought.get(id) === isBought);
  // The next stop is worked out before the tick is sent, from a list that still has this row's
  // neighbours in it.
  const buy = useStableCallback((id: string, title: string) => {
    haptics.success();
    nextRow.goOnFrom(id, idsOf(false), `${title}, ${TICKED}`);
    tick(id, true);
  });
  // Takes back a tick while the row is still in its place. The rows are held even if the tap then
  // does nothing, since another tap is likely to follow.
  const changeMind = useStableCallback((id: string, title: string) => {
    holdStill();
    // Until the service has the tick, the row would leave with it, and come back a moment later.
    if (!purchases.some((purchase) => purchase.id === id && purchase.boughtAt)) return;
    haptics.tap();
    say(`${title} ${BACK}`);
    tick(id, false);
  });
  // The counterpart of changeMind for a chip: here the next stop is sought among the bought
  // purchases.
  const putBack = useStableCallback((id: string, title: string) => {
    haptics.tap();
    nextChip.goOnFrom(id, idsOf(true), `${title} ${BACK}`);
    tick(id, false);
  });
  const openRow = useStableCallback((id: string) => {
    nextRow.noteOpened(id, idsOf(false));
    setOpenId(id);
  });
  // Old tick errors go first, so that the note can't show one of them in place of the outcome of
  // clearing. The ids come from the latest list, not from the held-back one.
  const clear = () => {
    ticks.clearError();
    void clearing.run(
      () => clearBought(purchases.map(({ id }) => id)),
      // The button has gone with them. The nearest row is the last one above it.
      () => nextRow.goOnFrom('', idsOf(false).reverse(), 'Купленное очищено'),
    );
  };
  // Dismissing by hand drops both errors without comparing them, unlike dismissRead.
  const dismiss = () => {
    ticks.clearError();
    clearing.clearError();
  };
  // «Нет связи» is wrong once the connection is back. But the next tick may bring it back, while the
  // error of the last one is still held back.
  const dismissRead = useStableCallback(() => {
    if (shown.tickError === ticks.error) ticks.clearError();
    if (shown.clearError === clearing.error) clearing.clearError();
  });
  // What onReconnect returns serves as the cleanup of the effect.
  useEffect(() => onReconnect(dismissRead), [dismissRead]);

  const renderRow = (row: PurchasesRow) => {
    switch (row.kind) {
      case 'toBuy': {
        const { id, authorMemberId: author } = row.purchase;
        return (
          <PurchaseRow
            purchase={row.purchase}
            foreignAuthor={author && author !== memberId ? members.get(author) : undefined}
            // A cleared purchase is no longer there while its row fades out.
            isTicked={bought.get(id) !== false}
            shopping={shopping}
            isOneStop={shopping || hasScreenReader}
            noteStop={nextRow.noteStop}
            onBuy={buy}
            onChangeMind={changeMind}
            onOpen={openRow}
          />
        );
      }
      case 'quiet':
        return (
          <ThemedText style={[styles.quiet, { color: secondaryLabel }]}>{row.text}</ThemedText>
        );
      case 'boughtHeader':
        return <BoughtHeader count={row.count} onClear={clear} />;
      case 'chips':
        // A chip whose tick has been taken back stays until the held list moves on, and is marked
        // as returning meanwhile.
        return (
          <BoughtChips
            purchases={row.purchases}
            isReturning={({ id }) => bought.get(id) === false}
            noteStop={nextChip.noteStop}
            onReturn={putBack}
          />
        );
      case 'room':
        // In a window 800 high this leaves 400 of empty space below the list.
        return <View style={{ height: height / 2 }} />;
    }
  };

  return (
    <View style={styles.head}>
      {trouble && (
        <ListErrorNote
          message={trouble}
          wasInToast={shown.tickError !== null}
          onDismiss={dismiss}
        />
      )}
      <AddPurchaseField compact={purchases.length > 0} />
      <PageRows rows={rows} renderRow={renderRow} />
      <PurchaseSheet {...section} purchase={open} onClose={() => setOpenId(null)} />
    </View>
  );
}

const styles = StyleSheet.create({
  head: { gap: spacing.sm, paddingBottom: spacing.md },
  quiet: { paddingVertical: 18, textAlign: 'center' },
});
