/*
 * Connects the consent gate to the analytics SDK and exports the gate's methods to the rest of the
 * app. A report passes through the gate, which holds, drops or forwards it, then through the
 * adapter, which queues it until the SDK is loaded. Consent can change during that wait, so the
 * adapter asks the gate again just before it calls the SDK.
 */
import { settings } from '@/contracts/settings';
import { reportError } from '../errors/reporting';
import { loadAnalyticsSdk } from '../platform/analyticsSdk';
import { type AnalyticsAdapter, createProductAnalyticsGate } from './consentGate';

type Sdk = Awaited<ReturnType<NonNullable<typeof loadAnalyticsSdk>>>;

/**
 * Shared by all calls, so that the SDK is loaded once, on first use.
 */
let sdk: Promise<Sdk> | null = null;

/** Runs calls in order once the SDK is loaded. Its errors are reported, never thrown. */
function withSdk(step: (sdk: Sdk) => void) {
  if (!loadAnalyticsSdk) return;
  sdk ??= loadAnalyticsSdk();
  // Each step is attached to the loading promise itself, not to the step before it, so one that
  // throws doesn't stop the later ones.
  sdk.then(step).catch((error) => reportError(error, 'product-analytics'));
}

/**
 * Uses `gate`, which is declared further down. That works because the gate calls its adapter only
 * from its methods, not while it is being created.
 */
const adapter: AnalyticsAdapter = {
  activate: (apiKey) =>
    withSdk((sdk) =>
      sdk.activate({
        apiKey,
        crashReporting: false,
        nativeCrashReporting: false,
        locationTracking: false,
        logs: false,
        statisticsSending: false,
        sessionsAutoTracking: false,
        // Otherwise the SDK would report deep links with the tokens in them.
        appOpenTrackingEnabled: false,
      }),
    ),
  setSending: (on) =>
    withSdk((sdk) => {
      // Stopping needs no check, but starting does: if consent is withdrawn while the SDK loads,
      // the queued start must not switch sending on.
      if (!on) {
        sdk.pauseSession();
        sdk.setDataSendingEnabled(false);
      } else if (gate.isOn()) {
        sdk.setDataSendingEnabled(true);
        sdk.resumeSession();
      }
    }),
  report(name, parameters) {
    // `isOn()` alone isn't enough. If a report is queued at epoch 3 and consent is then refused
    // and given again, the gate is on but the epoch is 4, so the report is dropped.
    const epoch = gate.sendEpoch();
    withSdk((sdk) => {
      if (gate.isOn() && gate.sendEpoch() === epoch) sdk.reportEvent(name, parameters);
    });
  },
  background: () =>
    withSdk((sdk) => {
      if (!gate.isOn()) return;
      sdk.pauseSession();
      sdk.sendEventsBuffer();
    }),
};

/**
 * With a null key the gate stays paused and doesn't call the adapter.
 */
const gate = createProductAnalyticsGate(
  adapter,
  loadAnalyticsSdk && settings.analyticsKey ? settings.analyticsKey : null,
);

type ProductAction =
  | { event: 'message_sent'; input: 'text' | 'voice' | 'photo' }
  | { event: 'record_created'; kind: 'event' | 'task' | 'card' | 'purchase' | 'note' };

export const reportProductScreen = (screen: string) => gate.report('screen_view', { screen });

/** Taken when an action begins: its report is dropped if the member has changed by the end. */
export const productActionTicket = gate.ticket;
/**
 * The event's name is split from its parameters: `{ event: 'message_sent', input: 'voice' }` is
 * reported as `message_sent` with `{ input: 'voice' }`.
 */
export const reportProductAction = ({ event, ...parameters }: ProductAction, ticket: number) =>
  gate.reportAction(event, parameters, ticket);

export const noteProductRegistration = (memberId: string, kind: 'invite' | 'email' | 'family') =>
  gate.noteRegistration(memberId, { kind });

/**
 * The gate's methods use closures instead of `this`, so they can be exported without binding.
 */
export const resetProductAnalytics = gate.reset;
export const pauseProductAnalytics = gate.pause;
export const backgroundProductAnalytics = gate.background;
export const productAnalyticsStamp = gate.stamp;
export const applyProductAnalyticsConsent = gate.setIfUnchanged;
export const confirmProductAnalyticsGrant = gate.confirmGrant;
