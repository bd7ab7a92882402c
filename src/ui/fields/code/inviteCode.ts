import { INVITE_CODE_LENGTH } from '@/contracts/accountConstants';

/** Cyrillic capitals that look exactly like Latin ones: people type what they see. */
const LOOK_ALIKES: Readonly<Record<string, string>> = {
  А: 'A',
  В: 'B',
  Е: 'E',
  К: 'K',
  М: 'M',
  Н: 'H',
  О: 'O',
  Р: 'P',
  С: 'C',
  Т: 'T',
  У: 'Y',
  Х: 'X',
};

const latinCapitals = (text: string) =>
  text.toUpperCase().replace(/[А-ЯЁ]/g, (letter) => LOOK_ALIKES[letter] ?? letter);

const lettersOf = (text: string) => latinCapitals(text).replace(/[^A-Z0-9]/g, '');

/**
 * «ав-12 сх», typed on a Russian keyboard, is AB12CX. From a pasted link or message, only the code
 * in it is taken.
 */
export function normalizeInviteCode(text: string, length = INVITE_CODE_LENGTH): string {
  const letters = lettersOf(text);
  const isMessage = letters.length > length && /[^A-ZА-ЯЁ0-9-]/i.test(text.trim());
  return (isMessage ? lettersOf(codeIn(text)) : letters).slice(0, length);
}

/** A link to the app or the bot. In the bot's, `_` and the person's role or alias may follow. */
const LINKED = /[?&](?:code|start)=([^&#_]+)/i;
const LINK = /\S+[./]\S+/g;

const alone = (pattern: string) => new RegExp(`(?<![A-ZА-ЯЁ0-9])${pattern}(?![A-ZА-ЯЁ0-9])`);
const LETTERS_AND_DIGITS = alone('(?=[A-Z]*[0-9])(?=[0-9]*[A-Z])[A-Z0-9]{6}');
const HALVES = alone('(?=[0-9 -]*[A-Z])[A-Z0-9]{3}[ -][A-Z0-9]{3}');
const LETTERS = alone('[A-Z]{6}');

function codeIn(message: string): string {
  const linked = LINKED.exec(message)?.[1];
  if (linked) return linked.replace(/%[0-9A-F]{2}/gi, ' ');

  const words = message.replace(LINK, ' ');
  const found =
    LETTERS_AND_DIGITS.exec(latinCapitals(words)) ??
    // Without a digit, only Latin capitals count: other letters are a word or a name.
    LETTERS.exec(words) ??
    HALVES.exec(words.toUpperCase());
  return found?.[0] ?? '';
}

/** Whether some characters can't be part of a code: the keyboard is probably still Russian. */
export const hasForeignLetters = (text: string) => /[^\sA-Z0-9-]/.test(latinCapitals(text));

export const onlyDigits = (text: string, length: number) =>
  text.replace(/\D/g, '').slice(0, length);
