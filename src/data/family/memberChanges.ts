import { useMutationState, useQueryClient } from '@tanstack/react-query';
import type { CreateChildResponse, UpdateSelfRequest } from '@/contracts/family';
import type { FamilyMember } from '@/contracts/members';
import { isSameName, nameKey } from '@/contracts/rules/nameKey';
import type { MemberRole } from '@/contracts/values';
import { api } from '../api';
import { ME_KEY, MEMBER_REQUESTS_KEY } from '../cache/keys';
import { kindsChangedBy } from '../cache/kinds';
import { ME, type Me, showMe, withMembers } from '../session/me';
import { useSession } from '../session/SessionProvider';
import { useMe } from '../session/useMe';
import { useChange } from '../sync/useChange';

// These changes also affect the member's tasks, stars and wishes, or only create a request to the
// member. The session updates the member itself.
const TOUCHED = [MEMBER_REQUESTS_KEY, ...kindsChangedBy('assistant')] as const;

export function useChangeRole(memberId: string) {
  const { changeMemberRole } = useSession();
  return useChange({
    send: (_by, role: MemberRole) => changeMemberRole(memberId, role),
    refresh: TOUCHED,
    unsaved: 'Роль не изменилась',
  });
}

export function useRemoveMember(memberId: string) {
  const { removeMember } = useSession();
  return useChange({
    send: () => removeMember(memberId),
    refresh: TOUCHED,
    unsaved: 'Участник остался в семье',
  });
}

type NewChild = { name: string; aliases?: string[] };
/** `invite`: the code for the child's own phone. Null if there is none, absent if it was lost. */
export type AddedChild = FamilyMember & Partial<Pick<CreateChildResponse, 'invite'>>;

/** Adds a child who has no phone of their own yet. */
export function useAddChild() {
  const client = useQueryClient();
  return useChange({
    async send({ token }, { name, aliases = [] }: NewChild): Promise<AddedChild> {
      const { member, invite } = await api.createChild(token, {
        displayName: name,
        guardianConsent: true,
        aliases: aliases.length ? aliases : undefined,
      });
      return { ...member, invite };
    },
    once: {
      kind: ME_KEY,
      fetch: ({ token }) => api.me(token),
      tracesOf: ({ family }, { name }) =>
        family.members.filter(
          ({ role, displayName }) => role === 'CHILD' && isSameName(displayName, name),
        ),
      subjectOf: ({ name }) => nameKey(name),
    },
    after({ invite: _invite, ...child }) {
      const me = client.getQueryData<Me>(ME.queryKey);
      const others = me?.family.members.filter(({ id }) => id !== child.id) ?? [];
      if (me) showMe(client, withMembers(() => [...others, child])(me));
    },
    refresh: [ME_KEY],
    unsaved: 'Ребёнок не добавлен',
  });
}

/** What a child is called at home. */
export function useSaveAliases(childId: string) {
  const { updateChildAliases } = useSession();
  return useChange({
    send: (_by, aliases: string[]) => updateChildAliases(childId, aliases),
    refresh: [],
    idOf: () => `${childId} aliases`,
    unsaved: 'Домашние имена не сохранились',
  });
}

const settingsOf = (memberId: string) => `settings of ${memberId}`;

/** Saves the member's own settings. Several taps in a row are sent one after another. */
export function useSaveOwnSettings() {
  const { updateSelf } = useSession();
  const { memberId } = useMe();
  return useChange({
    send: (_by, patch: UpdateSelfRequest) => updateSelf(patch),
    refresh: [],
    idOf: () => 'own settings',
    name: settingsOf(memberId),
    unsaved: 'Настройка не сохранилась',
  });
}

/** Changes of the member's own settings that are still being saved, whichever screen made them. */
export function useUnconfirmedSettings() {
  const { memberId } = useMe();
  return useMutationState({
    filters: { mutationKey: [settingsOf(memberId)], status: 'pending' },
    select: ({ state }) => state.variables as UpdateSelfRequest,
  });
}
