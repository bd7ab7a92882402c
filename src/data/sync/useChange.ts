import { type QueryClient, useMutation, useQueryClient } from '@tanstack/react-query';
import { productActionTicket } from '../analytics/product';
import { isMissingError, SignedOutError } from '../api/errors';
import { countAhead, refreshKinds } from '../cache/familyData';
import { type Kind, type Owner, queryKeyOf } from '../cache/kinds';
import { sendInOrder } from '../cache/sendInOrder';
import { type Once, type Requester, sendAndLook, sendOnce } from '../cache/sendOnce';
import { showInList } from '../cache/showInList';
import { isReplaced, isSignedIn } from '../session/me';
import { tokenOf } from '../session/tokenOf';
import { useMe } from '../session/useMe';
import { nameUndone, takeBackUnsaved, tellUnsaved } from '../stores/tellUnsaved';

type Options<Input, Answer, Item, Data, Gone> = {
  send: (by: Requester, input: Input) => Promise<Answer>;
  /** The kinds of data that the change affects. They are refetched, also after a failure. */
  refresh: readonly Kind[];
  /** The start of the error toast, if no screen shows the error: «Приз не выдан». */
  unsaved?: string | ((input: Input, record: Item | undefined) => string);
  /** For requests that aren't idempotent: before a retry, checks whether the lost one succeeded. */
  once?: Once<Input, Answer, Data>;
  /**
   * For idempotent requests. After a lost response, reads whether the change was saved all the
   * same, and returns what the response would have been, or null.
   */
  look?: (by: Requester, input: Input) => Promise<Answer | null>;
  /** Called after success, to show the response or to report the change to analytics. */
  after?: (answer: Answer, input: Input, ticket: number) => void;
  /** The mutation's key, for a screen that shows it while it is pending. */
  name?: string;
  /** For a change of many records: it waits for earlier changes of each, and later ones for it. */
  idsOf?: (input: Input) => readonly string[];
  /** Stays pending until the refetch is done: stale data would offer the action again. */
  lasts?: boolean;
} & (OfRecord<Input, Item, Gone> | { idOf?: undefined; apply?: undefined; ifGone?: undefined });

type OfRecord<Input, Item, Gone> = {
  /** The changed record. Changes of one record are sent one after another. */
  idOf: (input: Input) => string;
  /** The optimistic update of that record in its lists; null removes it. */
  apply?: (record: Item, input: Input) => Item | null;
  /**
   * Another phone may have deleted the record. It is then removed from the lists here, too, and
   * this result replaces the response. With undefined the change has failed.
   */
  ifGone?: (input: Input, failure: unknown) => Gone | undefined;
};

/**
 * For every change of family data. `mutate` reports errors in a toast. Screens that have room for
 * them call `mutateAsync` through `useAttempt`.
 */
export function useChange<
  Input = void,
  Answer = unknown,
  Item extends { id: string } = { id: string },
  Data = unknown,
  Gone = never,
>(options: Options<Input, Answer, Item, Data, Gone>) {
  const { send, refresh, unsaved, idOf, idsOf, apply, ifGone, once, look, after, name, lasts } =
    options;
  const client = useQueryClient();
  const me = useMe();
  const { familyId, memberId } = me;

  const ask = async (input: Input) => {
    const by = { token: await tokenOf(client, memberId), familyId };
    const sendIt = () => send(by, input);
    return once
      ? sendOnce(client, once, { by, owner: me, input, send: sendIt })
      : sendAndLook(sendIt, async () => look?.(by, input));
  };

  const { mutateAsync, ...change } = useMutation({
    mutationKey: apply ? refresh : name ? [name] : undefined,

    onMutate: async (input: Input) => {
      const id = idOf?.(input);
      const views = id === undefined ? [] : viewsOf<Item>(client, refresh, me, id);
      const what = typeof unsaved === 'function' ? unsaved(input, views[0]?.record) : unsaved;
      if (!apply || id === undefined) return { what, shown: [] };

      const lists = views.filter(({ isList }) => isList).map(({ queryKey }) => queryKey);
      // A fetch that began before the change would bring the old record back.
      await Promise.all(lists.map((queryKey) => client.cancelQueries({ queryKey, exact: true })));
      const change = (record: Item) => apply(record, input);
      return { what, shown: lists.map((list) => showInList(client, list, id, change)) };
    },

    mutationFn: async (input: Input): Promise<Answer | Gone> => {
      const ticket = productActionTicket();
      const id = idOf?.(input);
      // In parallel, a tick and its undo could arrive in the wrong order.
      const ids = id === undefined ? (idsOf?.(input) ?? []) : [id];
      const lines = ids.map((one) => `${memberId} ${one}`);
      const asked = sendInOrder(lines, () => ask(input));
      const done = asked.then((answer) => {
        after?.(answer, input, ticket);
        // The toast would reach somebody else: «В покупках · Часы» may be a secret.
        if (isReplaced(client, memberId)) throw new SignedOutError();
        return answer;
      });
      return done.catch((failure) => {
        if (!isSignedIn(client, memberId)) throw new SignedOutError();
        const gone = isMissingError(failure) ? ifGone?.(input, failure) : undefined;
        if (id === undefined || gone === undefined) throw failure;
        takeOut(client, refresh, me, id);
        return gone;
      });
    },

    onSuccess: (_answer, input, { what, shown }) => {
      for (const one of shown) one?.keep();
      if (what) takeBackUnsaved(what, input);
    },
    onError: (failure, input, begun) => {
      for (const one of begun?.shown ?? []) one?.takeBack();
      if (begun?.what) nameUndone(failure, begun.what, input);
    },
    onSettled: (_answer, failure) => {
      // Purchases are often ticked in quick succession. Only the last tick refetches the list,
      // otherwise its neighbours would flicker back for a moment.
      const isLast = (kind: Kind) => !apply || countAhead(client, kind) === 1;
      const fresh = refreshKinds(client, refresh.filter(isLast));
      // Usually the change settles without waiting for the refetch.
      return lasts && !failure ? fresh : undefined;
    },
  });

  return {
    ...change,
    mutateAsync,
    mutate: (input: Input) => void mutateAsync(input).catch((failure) => tellUnsaved(failure)),
  };
}

function takeOut(client: QueryClient, kinds: readonly Kind[], me: Owner, id: string) {
  for (const { queryKey, isList } of viewsOf(client, kinds, me, id)) {
    if (!isList) continue;
    client.setQueryData<{ id: string }[]>(queryKey, (list) => list?.filter((one) => one.id !== id));
  }
}

/** All cached queries that contain the record: lists and its own card. */
function viewsOf<Item extends { id: string }>(
  client: QueryClient,
  kinds: readonly Kind[],
  me: Owner,
  id: string,
) {
  return kinds.flatMap((kind) =>
    client
      .getQueriesData<Item | Item[]>({ queryKey: queryKeyOf(kind, me) })
      .flatMap(([queryKey, data]) => {
        const isList = Array.isArray(data);
        const record = (isList ? data : [data]).find((one) => one?.id === id);
        return record ? [{ queryKey, isList, record }] : [];
      }),
  );
}
