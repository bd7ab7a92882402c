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

/** «ав-12 сх», typed on a Russian keyboard, is AB12CX. */
export const normalizeInviteCode = (text: string, length = INVITE_CODE_LENGTH) =>
  latinCapitals(text)
    .replace(/[^A-Z0-9]/g, '')
    .slice(0, length);

/** The text holds something that no code can: most likely the keyboard is still a Russian one. */
export const hasForeignLetters = (text: string) => /[^\sA-Z0-9-]/.test(latinCapitals(text));

export const onlyDigits = (text: string, length: number) =>
  text.replace(/\D/g, '').slice(0, length);
