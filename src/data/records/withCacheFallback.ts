import { isMissingError, mayPass } from '../api/errors';

/** The service's current data or, if there is no response, the cached data from `last`. */
export const withCacheFallback = <Data>(
  ask: Promise<Data>,
  last: () => Data | undefined,
): Promise<Data> =>
  ask.catch((error) => {
    const known = mayPass(error) ? last() : undefined;
    if (known === undefined) throw error;
    return known;
  });

/** For `look`, after a deletion without a response: whether the record no longer exists. */
export const whetherGone = (ask: Promise<unknown>) =>
  ask.then(
    () => null,
    (error) => (isMissingError(error) ? {} : null),
  );

/** The same for records that can only be fetched as a whole list. */
export const whetherUnlisted = (list: readonly { id: string }[], gone: string) =>
  list.some(({ id }) => id === gone) ? null : {};
