import { type InviteRole, inviteRoleOf } from '@/contracts/inviteRoles';
import { firstValue } from '../kit/queryValue';

type Query = Partial<Record<'code' | 'r' | 'a', string | string[]>>;

/** An invite link's parameters: the family's code, and who the invited person is to the family. */
export type InviteLink = { code: string; role: InviteRole | null; alias: string };

export const inviteLinkOf = ({ code, r, a }: Query): InviteLink => ({
  code: firstValue(code),
  role: inviteRoleOf(firstValue(r)),
  alias: firstValue(a),
});
