import { isRouteStep, isShortCode } from '@/contracts/usageCodes';
import { api } from '../api';
import { clientPlatform } from '../platform/client';
import { randomHex } from '../platform/randomHex';

/** Somebody on the way into the app, known by a number and nothing else. */
const newVisitor = () => ({ id: randomHex(10), steps: new Set<string>() });

let visitor = newVisitor();

/** Counts a screen on the way to the first sign-in, once. Whether it arrives doesn't matter. */
export function trackFunnelStep(step: string, source?: string) {
  if (visitor.steps.has(step)) return;
  visitor.steps.add(step);
  // The schema would say the same, but loading it holds up the very first screen.
  if (!isRouteStep(step) || (source !== undefined && !isShortCode(source))) return;
  const query = { step, source, device: clientPlatform(), visitorId: visitor.id };
  api.funnelStep({ flow: 'onboarding', ...query }).catch(() => {});
}

/** The visitor is in. Who opened the app signed in was none. */
export function completeFunnel() {
  if (visitor.steps.size === 0) return;
  trackFunnelStep('signed_in');
  visitor = newVisitor();
}
