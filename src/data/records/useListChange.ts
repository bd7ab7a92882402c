import { useMutation, useQueryClient } from '@tanstack/react-query';
import { inTurn } from '../cache/inTurn';
import type { Kind } from '../cache/kinds';
import { optimisticListUpdate } from '../cache/optimisticList';
import { requireToken } from '../session/tokenStore';
import { useMe } from '../session/useMe';
import type { Send } from './useFamilyChange';

type Options<Item, Input> = {
  /** The kind of list on the screen. */
  list: Kind;
  send: Send<Input, unknown>;
  idOf: (input: Input) => string;
  /** Null takes the record out of the list. */
  apply: (item: Item, input: Input) => Item | null;
  /** The kinds of data that the change touches. */
  refresh?: readonly Kind[];
};

/** A change of one record that its list shows at once, and takes back if it fails. */
export function useListChange<Item extends { id: string }, Input>({
  list,
  send,
  refresh = [],
  ...shown
}: Options<Item, Input>) {
  const client = useQueryClient();
  const { familyId, memberId } = useMe();

  return useMutation({
    // Side by side, a tick and its taking back could reach the service the wrong way round.
    mutationFn: (input: Input) =>
      inTurn(`${memberId} ${shown.idOf(input)}`, async () =>
        send({ token: await requireToken(), familyId }, input),
      ),
    ...optimisticListUpdate({
      client,
      queryKey: [list, familyId, memberId],
      refresh: refresh.filter((kind) => kind !== list),
      ...shown,
    }),
  });
}
