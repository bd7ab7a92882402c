import type { FamilyMember } from '../members';

type Ways = Pick<FamilyMember, 'emailVerified' | 'emailLoginReady' | 'messengerUserId'>;

/** Whoever has signed out comes back by their mail or messenger; anybody else needs an adult's code. */
export const returnsAlone = ({ emailVerified, emailLoginReady, messengerUserId }: Ways) =>
  emailVerified || emailLoginReady || messengerUserId !== null;
