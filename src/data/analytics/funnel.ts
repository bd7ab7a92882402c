import { isRouteStep, isShortCode } from '@/contracts/usageCodes';
import { api } from '../api';
import { clientPlatform } from '../platform/client';
import { randomHex } from '../platform/randomHex';

/** A visitor before sign-in, known by a random id only. */
const newVisitor = () => ({ id: randomHex(10), steps: new Set<string>() });

let visitor = newVisitor();

/** Counts each screen before the first sign-in once. A failed request is ignored. */
export function trackFunnelStep(step: string, source?: string) {
  if (visitor.steps.has(step)) return;
  visitor.steps.add(step);
  // Checked without the schema, which would delay the very first screen.
  if (!isRouteStep(step) || (source !== undefined && !isShortCode(source))) return;
  const query = { step, source, device: clientPlatform(), visitorId: visitor.id };
  api.funnelStep({ flow: 'onboarding', ...query }).catch(() => {});
}

/** Ends the funnel at sign-in. Does nothing if the app was opened signed in. */
export function completeFunnel() {
  if (visitor.steps.size === 0) return;
  trackFunnelStep('signed_in');
  visitor = newVisitor();
}
