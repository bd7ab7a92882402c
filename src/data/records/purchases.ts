import { useQueryClient } from '@tanstack/react-query';
import type { CalendarEntryDetail } from '@/contracts/calendar';
import type {
  CreatePurchasesBatchRequest,
  Purchase,
  UpdatePurchaseRequest,
} from '@/contracts/lists';
import { reportProductAction } from '../analytics/product';
import { api } from '../api';
import { apiErrorMessage, isUnauthorizedError } from '../api/errors';
import { CALENDAR_ENTRY_KEY, DEEDS_PURCHASES_KEY } from '../cache/keys';
import { kindsChangedBy } from '../cache/kinds';
import { useDeedList } from './useDeedList';
import { useFamilyChange } from './useFamilyChange';

export const usePurchases = () =>
  useDeedList({
    kind: DEEDS_PURCHASES_KEY,
    fetch: async (token, familyId) => (await api.listPurchases(token, familyId)).purchases,
  });

export const useCreatePurchases = () =>
  useFamilyChange({
    send: ({ token, familyId }, wanted: CreatePurchasesBatchRequest) =>
      api.createPurchases(token, familyId, wanted),
    report: ({ results }, _wanted, ticket) => {
      for (const { alreadyListed } of results) {
        if (alreadyListed) continue;
        reportProductAction({ event: 'record_created', kind: 'purchase' }, ticket);
      }
    },
    refresh: [DEEDS_PURCHASES_KEY],
  });

type PurchaseEdit = { purchaseId: string; patch: UpdatePurchaseRequest };

export function useUpdatePurchase() {
  const client = useQueryClient();
  return useFamilyChange({
    send: ({ token, familyId }, { purchaseId, patch }: PurchaseEdit) =>
      api.updatePurchase(token, familyId, purchaseId, patch),
    // In a shop the signal may be gone again before the new list comes: bought stays bought.
    show: (_answer, { purchaseId, patch }) => {
      const edit = <Line extends PurchaseLine>(one: Line) =>
        one.id === purchaseId ? patched(one, patch) : one;
      client.setQueriesData<Purchase[]>({ queryKey: [DEEDS_PURCHASES_KEY] }, (purchases) =>
        purchases?.map(edit),
      );
      client.setQueriesData<CalendarEntryDetail>({ queryKey: [CALENDAR_ENTRY_KEY] }, (card) =>
        card?.purchases.some(({ id }) => id === purchaseId)
          ? { ...card, purchases: card.purchases.map(edit) }
          : undefined,
      );
    },
    refresh: kindsChangedBy('purchase'),
  });
}

/** As much of a purchase as a record's card knows. */
type PurchaseLine = CalendarEntryDetail['purchases'][number];

function patched<Line extends PurchaseLine>(
  purchase: Line,
  { bought, ...fields }: UpdatePurchaseRequest,
): Line {
  if (bought === undefined) return { ...purchase, ...fields };
  return { ...purchase, ...fields, boughtAt: bought ? new Date().toISOString() : null };
}

export const useDeletePurchase = () =>
  useFamilyChange({
    send: ({ token, familyId }, purchaseId: string) =>
      api.deletePurchase(token, familyId, purchaseId),
    refresh: kindsChangedBy('purchase'),
  });

export const useClearBoughtPurchases = () =>
  useFamilyChange({
    send: ({ token, familyId }) => api.clearBoughtPurchases(token, familyId),
    refresh: kindsChangedBy('purchase'),
  });

/** Null also for a dead session: the member is being signed out, there is nothing to read. */
export const deedsCommandErrorMessage = (error: unknown): string | null =>
  error && !isUnauthorizedError(error) ? apiErrorMessage(error) : null;

export const firstCommandError = (...errors: unknown[]): string | null =>
  errors.map(deedsCommandErrorMessage).find((message) => message !== null) ?? null;
