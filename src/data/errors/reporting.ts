import * as Sentry from '@sentry/react-native';
import { scrubSentryEvent } from '@/contracts';
import { settings } from '@/contracts/settings';

/** Before anything else can fail. Without an address nothing is ever reported. */
export function initErrorTracking() {
  if (!settings.errorReportingDsn) return;
  Sentry.init({
    dsn: settings.errorReportingDsn,
    environment: 'production',
    sendDefaultPii: false,
    tracesSampleRate: 0,
    beforeBreadcrumb: () => null,
    beforeSend: (event) => scrubSentryEvent(event),
  });
}

/** `component` says where it happened. */
export function reportError(error: unknown, component: string) {
  Sentry.captureException(error, { tags: { component } });
}
