import { PASSWORD_MIN_LENGTH } from '@/contracts/accountConstants';
import { truncateUnits } from '@/contracts/chat/truncate';
import { emailSchema } from '@/contracts/credentials';
import { memberSurface } from '@/design/colorMaths';
import { memberPalette } from '@/design/palettes';
import type { Year } from '../stage';
import { YEAR_FULL, YEAR_NEUTRAL } from '../stage/yearGrid';

/** One question a screen, in this order. */
export const STEPS = ['family', 'name', 'aliases', 'color', 'email', 'password'] as const;
export type Step = (typeof STEPS)[number];

export type Answers = {
  family: string;
  name: string;
  aliases: string[];
  colorKey: number;
  email: string;
  password: string;
  consented: boolean;
};

// The schema loads on first use, which takes a moment, so it isn't used for an empty field.
export const isEmail = (text: string) => text !== '' && emailSchema.safeParse(text).success;

const isFilled = (text: string) => text.trim() !== '';

export function isAnswered(step: Step, answers: Answers): boolean {
  switch (step) {
    case 'family':
      return isFilled(answers.family);
    case 'name':
      return isFilled(answers.name);
    case 'email':
      return isEmail(answers.email);
    case 'password':
      return answers.password.length >= PASSWORD_MIN_LENGTH && answers.consented;
    default:
      return true;
  }
}

/** The more answers, the more cells light up. Once a colour is chosen, they take it. */
export function creationYear(step: Step, answers: Answers): Year {
  const isPast = (earlier: Step) => STEPS.indexOf(step) > STEPS.indexOf(earlier);
  const lit = [
    isFilled(answers.family) && 6,
    isFilled(answers.name) && 10,
    isPast('aliases') && 14,
    isPast('color') && 10,
    isEmail(answers.email) && 14,
    answers.password.length >= PASSWORD_MIN_LENGTH && 18,
    answers.consented && YEAR_FULL,
  ].reduce<number>((sum, cells) => sum + Number(cells), 0);

  const color = isPast('aliases') && memberPalette[answers.colorKey];
  return { lit, tint: color ? memberSurface(color).fill : YEAR_NEUTRAL };
}

/** «Создать «Ковалёвы»». A long name is truncated. */
export function createTitle(family: string) {
  const name = family.trim();
  return `Создать «${name.length > 18 ? `${truncateUnits(name, 17)}…` : name}»`;
}
