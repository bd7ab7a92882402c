import { useState } from 'react';
import { childInviteMessage } from '@/ui/members/invite/inviteMessages';
import { shareText } from '@/ui/members/invite/share';

export type AddedChild = {
  name: string;
  /** Their invite has gone out. */
  shared: boolean;
};

/** The children added while this screen is open. `code` is the family's invite code. */
export function useAddedChildren(code: string | null) {
  const [children, setChildren] = useState<AddedChild[]>([]);

  const shareChild = async (child: AddedChild) => {
    if (code === null) return;
    const result = await shareText(childInviteMessage(code));
    if (result !== 'shared' && result !== 'copied') return;
    setChildren((list) => list.map((it) => (it === child ? { ...child, shared: true } : it)));
  };

  return {
    children,
    addChild: (child: AddedChild) => setChildren((list) => [...list, child]),
    shareChild,
  };
}
