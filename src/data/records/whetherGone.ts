import { isMissingError } from '../api/errors';

/** For `look`, after a deletion without a response: whether the record no longer exists. */
export const whetherGone = (ask: Promise<unknown>) =>
  ask.then(
    () => null,
    (error) => (isMissingError(error) ? {} : null),
  );

/** The same for records that can only be fetched as a whole list. */
export const whetherUnlisted = (list: readonly { id: string }[], gone: string) =>
  list.some(({ id }) => id === gone) ? null : {};
