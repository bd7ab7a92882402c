import { useState } from 'react';
import { childInviteMessage } from '@/ui/members/invite/inviteMessages';
import { type ShareResult, shareText } from '@/ui/members/invite/share';

export type AddedChild = {
  name: string;
  /** Their invite has gone out. */
  shared: boolean;
  /** Only as far as the clipboard. */
  copied?: boolean;
};

/** The children added while this screen is open. `code` is the family's invite code. */
export function useAddedChildren(code: string | null, onShared: (result: ShareResult) => void) {
  const [children, setChildren] = useState<AddedChild[]>([]);

  const shareChild = async (child: AddedChild) => {
    if (code === null) return;
    const result = await shareText(childInviteMessage(code));
    onShared(result);
    if (result !== 'shared' && result !== 'copied') return;
    const shared = { ...child, shared: true, copied: result === 'copied' };
    setChildren((list) => list.map((it) => (it === child ? shared : it)));
  };

  return {
    children,
    addChild: (child: AddedChild) => setChildren((list) => [...list, child]),
    shareChild,
  };
}
