import { PASSWORD_MIN_LENGTH } from '../accountConstants';
import { pluralRu } from './plural';

/** «Ещё 3 символа»; null once a new password is long enough. */
export function missingCharacters(password: string): string | null {
  const missing = PASSWORD_MIN_LENGTH - password.length;
  if (missing <= 0) return null;
  return `Ещё ${missing} ${pluralRu(missing, 'символ', 'символа', 'символов')}`;
}
