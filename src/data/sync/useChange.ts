import { type QueryClient, useMutation, useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { productActionTicket } from '../analytics/product';
import { isMissingError, SignedOutError } from '../api/errors';
import { newRequestKey } from '../api/random';
import { type Asker, askOnce, type Once } from '../cache/askOnce';
import { refreshKinds } from '../cache/familyData';
import { inTurn } from '../cache/inTurn';
import type { Kind } from '../cache/kinds';
import { showInList } from '../cache/showInList';
import { isSignedIn } from '../session/me';
import { tokenOf } from '../session/tokenOf';
import { useMe } from '../session/useMe';
import { nameUndone, tellUnsaved } from '../stores/tellUnsaved';

type Options<Input, Answer, Item, Data, Gone> = {
  send: (by: Asker, input: Input) => Promise<Answer>;
  /** The kinds of data that it touches. They are fetched anew, whatever has come of it. */
  refresh: readonly Kind[];
  /** How a toast begins when it failed and no screen shows that: «Приз не выдан». */
  unsaved?: string | ((input: Input, record: Item | undefined) => string);
  /** The record that it is about: changes of one record reach the service in their order. */
  idOf?: (input: Input) => string;
  /** How that record looks afterwards; null takes it out. Its lists show it at once. */
  apply?: (record: Item, input: Input) => Item | null;
  /**
   * Another phone may have deleted the record meanwhile. Then it leaves the lists here, too, nothing
   * has failed, and this stands in for the answer. Undefined: it has failed all the same.
   */
  ifGone?: (input: Input, failure: unknown) => Gone | undefined;
  /** For what the service would do twice. A lost try is looked for before the next one goes out. */
  once?: Once<Input, Answer, Data>;
  /** Follows a success: shows what the answer tells, or counts what the ticket's owner has made. */
  after?: (answer: Answer, input: Input, ticket: number) => void;
  /** A success is pending until the fresh data is there: the old would offer it once more. */
  lasts?: boolean;
};

/**
 * Every change of the family's data. Call `mutate`, and a failure is told in a toast. A screen that
 * has room for it calls `mutateAsync` through `useAttempt`.
 */
export function useChange<
  Input = void,
  Answer = unknown,
  Item extends { id: string } = { id: string },
  Data = unknown,
  Gone = never,
>(options: Options<Input, Answer, Item, Data, Gone>) {
  const { send, refresh, unsaved, idOf, apply, ifGone, once, after, lasts } = options;
  const client = useQueryClient();
  const { familyId, memberId } = useMe();
  const [place] = useState(newRequestKey);

  const ask = async (input: Input) => {
    const by = { token: await tokenOf(client, memberId), familyId };
    const request = { by, input, send: () => send(by, input) };
    if (!once) return request.send();
    const shown = client.getQueryState<Data>([once.kind, familyId, memberId]);
    return askOnce(once, { ...request, shown, place });
  };

  const { mutateAsync, ...change } = useMutation({
    mutationKey: apply && refresh,

    onMutate: async (input: Input) => {
      const id = idOf?.(input);
      const views = id === undefined ? [] : viewsOf<Item>(client, refresh, memberId, id);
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
      // Side by side, a tick and its taking back could arrive the wrong way round.
      const asked = id === undefined ? ask(input) : inTurn(`${memberId} ${id}`, () => ask(input));
      const done = asked.then((answer) => {
        after?.(answer, input, ticket);
        return answer;
      });
      return done.catch((failure) => {
        if (!isSignedIn(client, memberId)) throw new SignedOutError();
        const gone = isMissingError(failure) ? ifGone?.(input, failure) : undefined;
        if (id === undefined || gone === undefined) throw failure;
        takeOut(client, refresh, memberId, id);
        return gone;
      });
    },

    onSuccess: (_answer, _input, { shown }) => {
      for (const one of shown) one?.keep();
    },
    onError: (failure, _input, begun) => {
      for (const one of begun?.shown ?? []) one?.takeBack();
      if (begun?.what) nameUndone(failure, begun.what);
    },
    onSettled: (_answer, failure) => {
      // Ticks come in bursts at the till. Only the last one asks for the list, otherwise its
      // neighbours would flicker back for a moment.
      const isLast = (kind: Kind) => !apply || countAhead(client, kind) === 1;
      const fresh = refreshKinds(client, refresh.filter(isLast));
      // As a rule nobody waits for that: it is done.
      return lasts && !failure ? fresh : undefined;
    },
  });

  return {
    ...change,
    mutateAsync,
    mutate: (input: Input) => void mutateAsync(input).catch((failure) => tellUnsaved(failure)),
  };
}

function takeOut(client: QueryClient, kinds: readonly Kind[], memberId: string, id: string) {
  for (const { queryKey, isList } of viewsOf(client, kinds, memberId, id)) {
    if (!isList) continue;
    client.setQueryData<{ id: string }[]>(queryKey, (list) => list?.filter((one) => one.id !== id));
  }
}

/** How many changes under way are shown in data of this kind, ahead of the service. */
const countAhead = (client: QueryClient, kind: string) =>
  client.isMutating({ predicate: ({ options }) => options.mutationKey?.includes(kind) === true });

/** Where the record can be seen now: in lists, or on its card. */
function viewsOf<Item extends { id: string }>(
  client: QueryClient,
  kinds: readonly Kind[],
  memberId: string,
  id: string,
) {
  return kinds.flatMap((kind) =>
    client
      .getQueriesData<Item | Item[]>({ queryKey: [kind] })
      .filter(([[, , owner]]) => owner === memberId)
      .flatMap(([queryKey, data]) => {
        const isList = Array.isArray(data);
        const record = (isList ? data : [data]).find((one) => one?.id === id);
        return record ? [{ queryKey, isList, record }] : [];
      }),
  );
}
