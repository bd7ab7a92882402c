/*
 * Walks a person through the invite questions and decides what the main button and the back action
 * do at each one. The current step is the only state kept here. The answers and the request's
 * progress come in from the caller and the submit model, so whether a step may be left is worked
 * out again on each render.
 */
import { useState } from 'react';
import { haptics } from '@/ui/primitives/haptics';
import { goBackOr } from '@/ui/screen/goBackOr';
import { useSystemBack } from '@/ui/screen/useSystemBack';
import type { InviteSubmit } from './useInviteSubmit';

const STEPS = ['code', 'who', 'name', 'about'] as const;
export type InviteStep = (typeof STEPS)[number];

/** One question at a time. A child with a personal code skips them all. */
export function useInviteSteps(
  model: InviteSubmit,
  { name, minor }: { name: string; minor: boolean },
) {
  const [step, setStep] = useState<InviteStep>('code');
  const { child, full, rejected, checking, busy, ready, submit, clearError } = model;

  const canLeave: Record<InviteStep, boolean> = {
    code: full && rejected === null && !checking,
    who: true,
    name: name.trim() !== '' && !busy,
    about: ready,
  };
  const canGo = child ? ready : canLeave[step];

  const next = () => {
    const following = STEPS[STEPS.indexOf(step) + 1];
    // A minor's last question is the name. This comes before the canGo check because submit() has
    // a guard of its own.
    if (child || !following || (minor && step === 'name')) return submit();
    if (!canGo) return;
    haptics.selection();
    clearError();
    setStep(following);
  };

  const back = () => {
    const previous = STEPS[STEPS.indexOf(step) - 1];
    if (busy) return;
    if (previous) setStep(previous);
    else goBackOr('/join');
  };
  useSystemBack(() => {
    // While a request runs, even the first step reports the action as handled, and back() then
    // does nothing.
    if (step === 'code' && !busy) return false;
    back();
    return true;
  });

  return { step, next, back, canGo };
}

export function ctaTitle({ child }: Pick<InviteSubmit, 'child'>, step: InviteStep, minor: boolean) {
  if (child) return 'Войти';
  if (step === 'name' && minor) return 'Спросить взрослых';
  return step === 'about' ? 'Присоединиться' : 'Дальше';
}
