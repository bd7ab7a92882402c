import { useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import type { CalendarEntryDetail } from '@/contracts/calendar';
import type {
  CreatePurchasesBatchRequest,
  Purchase,
  UpdatePurchaseRequest,
} from '@/contracts/lists';
import { nameKey } from '@/contracts/rules/nameKey';
import { reportProductAction } from '../analytics/product';
import { api } from '../api';
import { CALENDAR_ENTRY_KEY, PURCHASES_KEY } from '../cache/keys';
import { kindsChangedBy } from '../cache/kinds';
import { holds } from '../cache/sendOnce';
import { useMe } from '../session/useMe';
import { draftAt } from '../stores/drafts';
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
  /** When the member began to write them. */
  since?: number;
};

/**
 * When each new purchase was confirmed, by its name. Infinity: not yet. Not rendered, so it may
 * change.
 */
const newPurchases = () => draftAt('new purchases', new Map<string, number>()).get();

export function useCreatePurchases() {
  const { memberId } = useMe();
  const [sent] = useState(newPurchases);

  return useChange({
    async send({ token, familyId }, { items, since = 0 }: Wanted) {
      const names = items.map(({ title }) => nameKey(title));
      const isUnconfirmed = names.map((name) => (sent.get(name) ?? 0) > since);
      for (const name of names) sent.set(name, Number.POSITIVE_INFINITY);

      // The results are in the order of the items. Their titles may have other quotes.
      const { results } = await api.createPurchases(token, familyId, { items });
      for (const [at, name] of names.entries()) {
        const one = results[at];
        const isExposed = one?.visibility === 'FAMILY' && one.authorMemberId === memberId;
        // «Купить удочку», and then the same as a secret: nobody else may see the first one either.
        // What was confirmed before she began to write stays as it is.
        if (isExposed && isUnconfirmed[at] && items[at]?.visibility === 'PRIVATE') {
          await api.updatePurchase(token, familyId, one.id, { visibility: 'PRIVATE' });
          one.alreadyListed = false;
        }
        // «Молоко» from last week isn't new.
        if (one?.alreadyListed && !isUnconfirmed[at]) sent.delete(name);
        else sent.set(name, Date.now());
      }
      return { results };
    },
    // A secret has to find its public version on the list.
    idsOf: ({ items }) => items.map(({ title }) => nameKey(title)),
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
