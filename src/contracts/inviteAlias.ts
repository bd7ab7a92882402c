export const INVITE_ALIAS_MAX_LENGTH = 16;
export const INVITE_ALIAS_MAX_BYTES = 36;

const ALPHABET = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_';

export function cleanInviteAlias(text: string): string {
  const words = text
    .replace(/[\p{C}«»]/gu, ' ')
    .replace(/\s+/g, ' ')
    .trim();
  return words
    .slice(0, INVITE_ALIAS_MAX_LENGTH)
    .replace(/[\uD800-\uDBFF]$/, '') // never half an emoji
    .trim();
}

/**
 * Encodes the alias for a bot link, which may only contain Latin letters, digits, "-" and "_".
 * Null: the alias is empty, or too long for the link.
 */
export function encodeInviteAlias(text: string): string | null {
  const bytes = new TextEncoder().encode(cleanInviteAlias(text));
  if (bytes.length === 0 || bytes.length > INVITE_ALIAS_MAX_BYTES) return null;

  let code = '';
  for (let i = 0; i < bytes.length; i += 3) {
    const [a = 0, b, c] = bytes.subarray(i, i + 3);
    const group = (a << 16) | ((b ?? 0) << 8) | (c ?? 0);
    const length = b === undefined ? 2 : c === undefined ? 3 : 4;
    for (let place = 0; place < length; place++) {
      code += ALPHABET[(group >> (18 - 6 * place)) & 63];
    }
  }
  return code;
}

export function decodeInviteAlias(code: string): string | null {
  if (!/^[\w-]{2,48}$/.test(code) || code.length % 4 === 1) return null;

  let escaped = '';
  let bits = 0;
  let held = 0;
  for (const letter of code) {
    held = ((held << 6) | ALPHABET.indexOf(letter)) & 0xffff;
    bits += 6;
    if (bits >= 8) {
      bits -= 8;
      escaped += `%${((held >> bits) & 255).toString(16).padStart(2, '0')}`;
    }
  }
  try {
    // Hermes has no strict `TextDecoder`. `decodeURIComponent` throws on malformed UTF-8.
    return cleanInviteAlias(decodeURIComponent(escaped)) || null;
  } catch {
    return null;
  }
}
