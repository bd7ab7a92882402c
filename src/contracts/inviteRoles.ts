export const INVITE_ROLES = ['mom', 'dad', 'grandma', 'grandpa'] as const;
export type InviteRole = (typeof INVITE_ROLES)[number];

/** What the family calls the new member when the invite gives no other name. */
export const INVITE_ROLE_ALIASES: Record<InviteRole, string> = {
  mom: 'мама',
  dad: 'папа',
  grandma: 'бабушка',
  grandpa: 'дедушка',
};

/** Reads the role in an invite link. */
export function inviteRoleOf(text: string | null): InviteRole | null {
  const word = text?.trim().toLowerCase();
  return INVITE_ROLES.find((role) => role === word) ?? null;
}
