import { useState } from 'react';
import type { AddedChild } from '@/data/family/memberChanges';
import { useSession } from '@/data/session/SessionProvider';
import { childEntryMessage, childInviteMessage } from '@/ui/members/invite/inviteMessages';
import { type ShareResult, shareText } from '@/ui/members/invite/share';
import { useAttempt } from '@/ui/useAttempt';

export type NewcomerChild = AddedChild & {
  /** Whether their invite was sent. */
  shared?: boolean;
  /** Whether it was only copied to the clipboard. */
  copied?: boolean;
};

/** The children added while this screen is open. `code` is the family's invite code. */
export function useAddedChildren(code: string | null, onShared: (result: ShareResult) => void) {
  const { issueMemberCode } = useSession();
  const [children, setChildren] = useState<NewcomerChild[]>([]);
  const { run } = useAttempt('', { visible: false, unsaved: 'Ссылка не отправлена' });

  /** A personal code works on one phone only, so each further link needs a new one. */
  const messageFor = async ({ id, displayName, invite, shared }: NewcomerChild) => {
    if (invite === null) return childInviteMessage(code ?? '');
    const own = invite && !shared ? invite : await issueMemberCode(id);
    return childEntryMessage(displayName, own.code);
  };

  const shareChild = (child: NewcomerChild) =>
    run(async () => {
      const result = await shareText(await messageFor(child));
      onShared(result);
      if (result !== 'shared' && result !== 'copied') return;
      const shared = { ...child, shared: true, copied: result === 'copied' };
      setChildren((list) => list.map((it) => (it.id === child.id ? shared : it)));
    });

  return {
    children,
    addChild: (child: NewcomerChild) => setChildren((list) => [...list, child]),
    shareChild,
  };
}
