import { isMissingError, mayPass } from '../api/errors';

/** What the service has stored or, if it doesn't answer, the `last` that this phone has cached. */
export const lookNow = <Data>(ask: Promise<Data>, last: () => Data | undefined): Promise<Data> =>
  ask.catch((error) => {
    const known = mayPass(error) ? last() : undefined;
    if (known === undefined) throw error;
    return known;
  });

/** For `look`, after a deletion whose answer was lost: whether there is no such record any more. */
export const whetherGone = (ask: Promise<unknown>) =>
  ask.then(
    () => null,
    (error) => (isMissingError(error) ? {} : null),
  );

/** The same where only the whole list can be asked for. */
export const whetherUnlisted = (list: readonly { id: string }[], gone: string) =>
  list.some(({ id }) => id === gone) ? null : {};
