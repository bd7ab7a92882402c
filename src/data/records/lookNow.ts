import { mayPass } from '../api/errors';

/** How things stand at the service or, if it doesn't answer, as this phone `last` knew them. */
export const lookNow = <Data>(ask: Promise<Data>, last: () => Data | undefined): Promise<Data> =>
  ask.catch((error) => {
    const known = mayPass(error) ? last() : undefined;
    if (known === undefined) throw error;
    return known;
  });
