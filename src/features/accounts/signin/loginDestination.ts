import { firstValue } from '../kit/queryValue';

export const DEFAULT_LOGIN_DESTINATION = '/(tabs)/today';

/** The only other routes that a link can open after signing in. */
const ALLOWED = ['/settings/account'];

export function loginDestination(next?: string | string[]): string {
  const wanted = firstValue(next);
  return ALLOWED.includes(wanted) ? wanted : DEFAULT_LOGIN_DESTINATION;
}
