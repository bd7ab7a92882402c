import { useMutation, useQueryClient } from '@tanstack/react-query';
import { productActionTicket } from '../analytics/product';
import { isMissingError } from '../api/errors';
import { refreshKinds } from '../cache/familyData';
import { inTurn } from '../cache/inTurn';
import type { Kind } from '../cache/kinds';
import { requireToken } from '../session/tokenStore';
import { useMe } from '../session/useMe';

/** Asks the service in the member's name. */
export type Send<Input, Answer> = (
  by: { token: string; familyId: string },
  input: Input,
) => Promise<Answer>;

type Options<Input, Answer> = {
  send: Send<Input, Answer>;
  /** The record that it is about: the request waits for the edits of it that are on their way. */
  idOf?: (input: Input) => string;
  /** Counts what was made. The ticket says whose doing it was. */
  report?: (answer: Answer, input: Input, ticket: number) => void;
  /** Shows what the answer already tells. */
  show?: (answer: Answer, input: Input) => void;
  /** The kinds of data that the change touches. */
  refresh: readonly Kind[];
  /** Those that are out of date when the service no longer has what was to be changed. */
  refreshIfMissing?: readonly Kind[];
};

/** A change that shows once the service has agreed. */
export function useFamilyChange<Input = void, Answer = unknown>({
  send,
  idOf,
  report,
  show,
  refresh,
  refreshIfMissing = [],
}: Options<Input, Answer>) {
  const client = useQueryClient();
  const { familyId, memberId } = useMe();

  return useMutation({
    mutationFn: async (input: Input) => {
      const ticket = productActionTicket();
      const ask = async () => send({ token: await requireToken(), familyId }, input);
      const answer = await (idOf ? inTurn(`${memberId} ${idOf(input)}`, ask) : ask());
      report?.(answer, input, ticket);
      return answer;
    },
    onSuccess: (answer, input) => {
      show?.(answer, input);
      // It is done: nobody has to wait for the lists behind it.
      void refreshKinds(client, refresh);
    },
    onError: (error) => {
      if (isMissingError(error)) void refreshKinds(client, refreshIfMissing);
    },
  });
}
