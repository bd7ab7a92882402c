import type { MeResponse } from '@/contracts/auth';
import type { CreateChildResponse } from '@/contracts/family';
import type { Family } from '@/contracts/members';
import { isSameName, nameKey } from '@/contracts/rules/nameKey';
import { sendOnce } from '../api/sendOnce';

type Request = {
  name: string;
  /** As it is known before the child comes. */
  family: Family;
  send: () => Promise<CreateChildResponse>;
  refresh: () => Promise<MeResponse>;
};

/** The service would add the same child twice, so after silence the family is read first. */
export const addChildOnce = ({ name, family, send, refresh }: Request) =>
  sendOnce(`child ${family.id} ${nameKey(name)}`, {
    known: family,
    send,
    async look(before) {
      const member = (await refresh()).family.members.find(
        ({ id, role, displayName }) =>
          role === 'CHILD' &&
          isSameName(displayName, name) &&
          !before.members.some((one) => one.id === id),
      );
      // The child's own code was in the answer that got lost.
      return member ? { member, invite: null } : null;
    },
  });
