import type { UpdateSelfRequest } from '@/contracts/family';
import type { MemberRole } from '@/contracts/values';
import { MEMBER_REQUESTS_KEY } from '../cache/keys';
import { kindsChangedBy } from '../cache/kinds';
import { useSession } from '../session/SessionProvider';
import { useChange } from '../sync/useChange';

// A member's tasks, stars and wishes change with them, unless they are asked first. The member
// themselves is the session's to keep fresh.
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

/** The member's own settings, as they are tapped one after another. */
export function useSaveOwnSettings() {
  const { updateSelf } = useSession();
  return useChange({
    send: (_by, patch: UpdateSelfRequest) => updateSelf(patch),
    refresh: [],
    idOf: () => 'own settings',
    unsaved: 'Настройка не сохранилась',
  });
}
