import { PASSWORD_MIN_LENGTH } from '@/contracts/accountConstants';
import { missingCharacters } from '@/contracts/rules/passwordLength';

export type PasswordChange = { current: string; next: string; confirm: string };

/** The first problem that prevents the change. Null if there is none. */
export function passwordChangeIssue({ current, next, confirm }: PasswordChange) {
  if (!current) return 'empty-current';
  if (next.length < PASSWORD_MIN_LENGTH) return 'too-short';
  if (next === current) return 'same';
  if (confirm !== next) return 'mismatch';
  return null;
}

/** «Минимум 8 символов», «Ещё 3 символа». Null once the new password is long enough. */
export const newPasswordHint = (next: string) =>
  next ? missingCharacters(next) : `Минимум ${PASSWORD_MIN_LENGTH} символов`;
