import { type QueryClient, useMutation, useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { productActionTicket } from '../analytics/product';
import { isMissingError, SignedOutError } from '../api/errors';
import { newRequestKey } from '../api/random';
import { type Asker, askAndLook, askOnce, type Once } from '../cache/askOnce';
import { countAhead, refreshKinds } from '../cache/familyData';
import { inTurn } from '../cache/inTurn';
import { type Kind, type Owner, queryKeyOf } from '../cache/kinds';
import { showInList } from '../cache/showInList';
import { isReplaced, isSignedIn } from '../session/me';
import { tokenOf } from '../session/tokenOf';
import { useMe } from '../session/useMe';
import { nameUndone, takeBackUnsaved, tellUnsaved } from '../stores/tellUnsaved';

type Options<Input, Answer, Item, Data, Gone> = {
  send: (by: Asker, input: Input) => Promise<Answer>;
  /** The kinds of data that it touches. They are refetched, also after a failure. */
  refresh: readonly Kind[];
  /** How a toast begins when it failed and no screen shows that: «Приз не выдан». */
  unsaved?: string | ((input: Input, record: Item | undefined) => string);
  /** For what the service would do twice: a retry first looks whether the lost request has arrived. */
  once?: Once<Input, Answer, Data>;
  /**
   * For what may be sent twice without harm. When no answer came, reads whether the service has
   * carried it out all the same, and returns what the answer would have been, or null.
   */
  look?: (by: Asker, input: Input) => Promise<Answer | null>;
  /** Follows a success: shows what the answer tells, or counts what the ticket's owner has made. */
  after?: (answer: Answer, input: Input, ticket: number) => void;
  /** The mutation's key, for a screen that shows it while it is pending. */
  name?: string;
  /** Stays pending until the refetch is done: stale data would offer the action again. */
  lasts?: boolean;
} & (OfRecord<Input, Item, Gone> | { idOf?: undefined; apply?: undefined; ifGone?: undefined });

type OfRecord<Input, Item, Gone> = {
  /** The record that it is about: changes of one record reach the service in their order. */
  idOf: (input: Input) => string;
  /** The optimistic update of that record in its lists; null takes it out. */
  apply?: (record: Item, input: Input) => Item | null;
  /**
   * Another phone may have deleted the record meanwhile. Then it leaves the lists here, too, nothing
   * has failed, and this stands in for the answer. Undefined: it has failed all the same.
   */
  ifGone?: (input: Input, failure: unknown) => Gone | undefined;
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
  const { send, refresh, unsaved, idOf, apply, ifGone, once, look, after, name, lasts } = options;
  const client = useQueryClient();
  const me = useMe();
  const { familyId, memberId } = me;
  const [place] = useState(newRequestKey);

  const ask = async (input: Input) => {
    const by = { token: await tokenOf(client, memberId), familyId };
    const sendIt = () => send(by, input);
    return once
      ? askOnce(client, once, { by, owner: me, input, send: sendIt, place })
      : askAndLook(sendIt, async () => look?.(by, input));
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
      // Side by side, a tick and its taking back could arrive the wrong way round.
      const asked = id === undefined ? ask(input) : inTurn(`${memberId} ${id}`, () => ask(input));
      const done = asked.then((answer) => {
        after?.(answer, input, ticket);
        // A toast would tell it to somebody else: «В покупках · Часы», bought in secret.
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

function takeOut(client: QueryClient, kinds: readonly Kind[], me: Owner, id: string) {
  for (const { queryKey, isList } of viewsOf(client, kinds, me, id)) {
    if (!isList) continue;
    client.setQueryData<{ id: string }[]>(queryKey, (list) => list?.filter((one) => one.id !== id));
  }
}

/** Where the record can be seen now: in lists, or on its card. */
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
