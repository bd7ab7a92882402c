import { funnelStepQuerySchema } from '@/contracts';
import { api } from '../api';
import { randomHex } from '../api/random';
import { clientPlatform } from '../platform/client';

/** Somebody on the way into the app, known by a number and nothing else. */
const newVisitor = () => ({ id: randomHex(10), steps: new Set<string>() });

let visitor = newVisitor();

/** Counts a screen on the way to the first sign-in, once. Whether it arrives doesn't matter. */
export function trackFunnelStep(step: string, source?: string) {
  if (visitor.steps.has(step)) return;
  visitor.steps.add(step);
  const report = funnelStepQuerySchema.safeParse({
    flow: 'onboarding',
    step,
    device: clientPlatform(),
    source,
    visitorId: visitor.id,
  });
  if (report.success) api.funnelStep(report.data).catch(() => {});
}

/** The visitor is in. Who opened the app signed in was none. */
export function completeFunnel() {
  if (visitor.steps.size === 0) return;
  trackFunnelStep('signed_in');
  visitor = newVisitor();
}
