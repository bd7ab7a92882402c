import { useQueryClient } from '@tanstack/react-query';
import type { CalendarEntryDetail } from '@/contracts/calendar';
import type {
  CreatePurchaseRequest,
  CreatePurchasesBatchRequest,
  Purchase,
  UpdatePurchaseRequest,
} from '@/contracts/lists';
import { isSameName } from '@/contracts/rules/nameKey';
import { reportProductAction } from '../analytics/product';
import { api } from '../api';
import { CALENDAR_ENTRY_KEY, PURCHASES_KEY } from '../cache/keys';
import { kindsChangedBy, queryKeyOf } from '../cache/kinds';
import { holds, type Requester } from '../cache/sendOnce';
import { useMe } from '../session/useMe';
import { recordUnsaved, tellUnsaved, tickUnsaved } from '../stores/tellUnsaved';
import { useChange } from '../sync/useChange';
import { useFamilyList } from './useFamilyList';
import { whetherUnlisted } from './whetherGone';

export const usePurchases = () =>
  useFamilyList({
    kind: PURCHASES_KEY,
    fetch: async ({ token, familyId }) => (await api.listPurchases(token, familyId)).purchases,
  });

type Wanted = CreatePurchasesBatchRequest & {
  /** New ones that were sent in vain. They may be on the list although no response came. */
  lost?: readonly CreatePurchaseRequest[];
};

/** «Рис 1 кг» → «Рис» */
const withoutAmount = (title: string) => title.replace(/\s+\S*\d.*$/, '');

/** The lost purchases that were corrected: «Рис 1 кг», if it is «Рис 2 кг» or a secret now. */
const outdated = ({ items, lost = [] }: Wanted) =>
  lost.filter(
    ({ title, visibility }) =>
      items.some((item) => isSameName(withoutAmount(item.title), withoutAmount(title))) &&
      !items.some((item) => isSameName(item.title, title) && item.visibility === visibility),
  );

/**
 * Of these purchases, those that aren't on the list yet. Only they can be new there after a lost
 * response, and be taken back.
 */
export function useUnlisted() {
  const client = useQueryClient();
  const me = useMe();
  return (items: readonly CreatePurchaseRequest[]) => {
    const listed = client.getQueryData<Purchase[]>(queryKeyOf(PURCHASES_KEY, me));
    if (!listed) return [];
    return items.filter(({ title }) => !listed.some((one) => isSameName(one.title, title)));
  };
}

export function useCreatePurchases() {
  const { memberId } = useMe();

  const takeBack = async ({ token, familyId }: Requester, lost: Wanted['items']) => {
    if (lost.length === 0) return;
    const { purchases } = await api.listPurchases(token, familyId);
    const isLost = ({ title, authorMemberId, boughtAt, forRecord }: Purchase) =>
      lost.some((one) => isSameName(one.title, title)) &&
      authorMemberId === memberId &&
      !boughtAt &&
      !forRecord;
    for (const { id } of purchases.filter(isLost)) await api.deletePurchase(token, familyId, id);
  };

  return useChange({
    async send(by, wanted: Wanted) {
      await takeBack(by, outdated(wanted));
      return api.createPurchases(by.token, by.familyId, { items: wanted.items });
    },
    after: ({ results }, _wanted, ticket) => {
      for (const { alreadyListed } of results) {
        if (alreadyListed) continue;
        reportProductAction({ event: 'record_created', kind: 'purchase' }, ticket);
      }
    },
    refresh: [PURCHASES_KEY],
    unsaved: ({ items }) =>
      items.length > 1 ? 'Не всё попало в покупки' : recordUnsaved(items[0]?.title ?? ''),
  });
}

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
    send: ({ token, familyId }, _listed: readonly string[]) =>
      api.clearBoughtPurchases(token, familyId),
    // Otherwise it would overtake the last ticks, and what they bought would stay.
    idsOf: (listed) => listed,
    async look({ token, familyId }) {
      const { purchases } = await api.listPurchases(token, familyId);
      return purchases.some(({ boughtAt }) => boughtAt) ? null : {};
    },
    refresh: kindsChangedBy('purchase'),
    unsaved: 'Купленное не очистилось',
  });
