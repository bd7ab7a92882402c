import { useQueryClient } from '@tanstack/react-query';
import type { CalendarEntryDetail } from '@/contracts/calendar';
import type {
  CreatePurchasesBatchRequest,
  Purchase,
  UpdatePurchaseRequest,
} from '@/contracts/lists';
import { reportProductAction } from '../analytics/product';
import { api } from '../api';
import { CALENDAR_ENTRY_KEY, PURCHASES_KEY } from '../cache/keys';
import { kindsChangedBy } from '../cache/kinds';
import { holds } from '../cache/sendOnce';
import { tellUnsaved, tickUnsaved } from '../stores/tellUnsaved';
import { useChange } from '../sync/useChange';
import { useFamilyList } from './useFamilyList';
import { whetherUnlisted } from './whetherGone';

export const usePurchases = () =>
  useFamilyList({
    kind: PURCHASES_KEY,
    fetch: async ({ token, familyId }) => (await api.listPurchases(token, familyId)).purchases,
  });

export const useCreatePurchases = () =>
  useChange({
    send: ({ token, familyId }, wanted: CreatePurchasesBatchRequest) =>
      api.createPurchases(token, familyId, wanted),
    after: ({ results }, _wanted, ticket) => {
      for (const { alreadyListed } of results) {
        if (alreadyListed) continue;
        reportProductAction({ event: 'record_created', kind: 'purchase' }, ticket);
      }
    },
    refresh: [PURCHASES_KEY],
    unsaved: 'Не всё попало в покупки',
  });

type PurchaseEdit = { purchaseId: string; patch: UpdatePurchaseRequest };

export function useUpdatePurchase() {
  const client = useQueryClient();
  return useChange({
    send: ({ token, familyId }, { purchaseId, patch }: PurchaseEdit) =>
      api.updatePurchase(token, familyId, purchaseId, patch),
    async look({ token, familyId }, { purchaseId, patch }) {
      const { purchases } = await api.listPurchases(token, familyId);
      const purchase = purchases.find(({ id }) => id === purchaseId);
      return purchase && isPatched(purchase, patch) ? purchase : null;
    },
    idOf: ({ purchaseId }) => purchaseId,
    ifGone({ patch }, failure) {
      // Typed text must not be lost without a message, and the sheet that could show one closes.
      if (patch.title || patch.details) tellUnsaved(failure, 'Покупка не изменилась');
      return null;
    },
    // In a shop the connection may be lost again before the refetch: the tick must stay anyway.
    after: (_answer, { purchaseId, patch }) => {
      const edit = <Line extends PurchaseLine>(one: Line) =>
        one.id === purchaseId ? patched(one, patch) : one;
      client.setQueriesData<Purchase[]>({ queryKey: [PURCHASES_KEY] }, (purchases) =>
        purchases?.map(edit),
      );
      client.setQueriesData<CalendarEntryDetail>({ queryKey: [CALENDAR_ENTRY_KEY] }, (card) =>
        card?.purchases.some(({ id }) => id === purchaseId)
          ? { ...card, purchases: card.purchases.map(edit) }
          : undefined,
      );
    },
    refresh: kindsChangedBy('purchase'),
    unsaved: ({ patch }, purchase?: Purchase) =>
      patch.bought === undefined ? 'Покупка не изменилась' : tickUnsaved(purchase?.title),
  });
}

/** The fields of a purchase that a record's card contains. */
type PurchaseLine = CalendarEntryDetail['purchases'][number];

function patched<Line extends PurchaseLine>(
  purchase: Line,
  { bought, ...fields }: UpdatePurchaseRequest,
): Line {
  if (bought === undefined) return { ...purchase, ...fields };
  return { ...purchase, ...fields, boughtAt: bought ? new Date().toISOString() : null };
}

/** Whether the purchase already contains the patch. */
function isPatched(purchase: Purchase, { bought, ...fields }: UpdatePurchaseRequest) {
  const isBought = Boolean(purchase.boughtAt);
  return (bought ?? isBought) === isBought && holds(purchase, fields);
}

export const useDeletePurchase = () =>
  useChange({
    send: ({ token, familyId }, purchaseId: string) =>
      api.deletePurchase(token, familyId, purchaseId),
    look: async ({ token, familyId }, purchaseId) =>
      whetherUnlisted((await api.listPurchases(token, familyId)).purchases, purchaseId),
    idOf: (purchaseId) => purchaseId,
    ifGone: () => null,
    refresh: kindsChangedBy('purchase'),
    unsaved: 'Покупка не удалилась',
  });

export const useClearBoughtPurchases = () =>
  useChange({
    send: ({ token, familyId }) => api.clearBoughtPurchases(token, familyId),
    async look({ token, familyId }) {
      const { purchases } = await api.listPurchases(token, familyId);
      return purchases.some(({ boughtAt }) => boughtAt) ? null : {};
    },
    refresh: kindsChangedBy('purchase'),
    unsaved: 'Купленное не очистилось',
  });
