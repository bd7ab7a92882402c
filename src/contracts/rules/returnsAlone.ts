import type { FamilyMember } from '../members';

type Ways = Pick<FamilyMember, 'emailVerified' | 'emailLoginReady' | 'messengerUserId'>;

/** Whoever has signed out comes back by their mail or messenger; anybody else needs an adult's code. */
export const returnsAlone = (ways: Ways) => ways.emailLoginReady || surelyReturns(ways);

/** Until its letter has been opened, an address may be mistyped: then nobody signs in by it. */
export const surelyReturns = ({ emailVerified, messengerUserId }: Ways) =>
  emailVerified || messengerUserId !== null;
