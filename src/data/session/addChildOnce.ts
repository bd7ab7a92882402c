import type { MeResponse } from '@/contracts/auth';
import type { CreateChildResponse } from '@/contracts/family';
import type { Family } from '@/contracts/members';
import { mayPass } from '../api/errors';

type Request = {
  name: string;
  /** As it is known before the child comes. */
  family: Family;
  send: () => Promise<CreateChildResponse>;
  refresh: () => Promise<MeResponse>;
};

/** Requests that met silence, by family and name, with the family as it was before them. */
const unanswered = new Map<string, Family>();

/**
 * The service would add the same child twice. So after silence the family is read first: at once,
 * and again before the next try, since the request may have been slower than our look.
 */
export async function addChildOnce({ name, family, send, refresh }: Request) {
  const key = `${family.id} ${name}`;

  const look = async (before: Family): Promise<CreateChildResponse | null> => {
    const member = (await refresh()).family.members.find(
      ({ id, role, displayName }) =>
        role === 'CHILD' && displayName === name && !before.members.some((one) => one.id === id),
    );
    // The child's own code was in the answer that got lost.
    return member ? { member, invite: null } : null;
  };

  const sendAndLook = (before: Family) =>
    send().catch(async (error) => {
      // A gateway that gives up waiting knows no more than we do.
      if (!mayPass(error)) throw error;
      unanswered.set(key, before);
      const found = await look(before).catch(() => null);
      if (!found) throw error;
      return found;
    });

  const earlier = unanswered.get(key);
  const answer = (earlier && (await look(earlier))) ?? (await sendAndLook(earlier ?? family));
  unanswered.delete(key);
  return answer;
}
