import type { FamilyMember } from '../members';

type Ways = Pick<FamilyMember, 'emailVerified' | 'emailLoginReady' | 'messengerUserId'>;

/**
 * Whether a member who has signed out can sign in again, by e-mail or messenger. Anybody else needs
 * a code from an adult.
 */
export const returnsAlone = (ways: Ways) => ways.emailLoginReady || surelyReturns(ways);

/**
 * Doesn't count on an unconfirmed e-mail address: if it was mistyped, nobody can sign in with it.
 */
export const surelyReturns = ({ emailVerified, messengerUserId }: Ways) =>
  emailVerified || messengerUserId !== null;
