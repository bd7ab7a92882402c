import { firstValue } from '../kit/queryValue';

export const DEFAULT_LOGIN_DESTINATION = '/(tabs)/today';

/** A link can't send people just anywhere once they have signed in: only here. */
const ALLOWED = ['/settings/account'];

export function loginDestination(next?: string | string[]): string {
  const wanted = firstValue(next);
  return ALLOWED.includes(wanted) ? wanted : DEFAULT_LOGIN_DESTINATION;
}
