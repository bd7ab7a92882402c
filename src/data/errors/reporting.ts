import { scrubSentryEvent } from '@/contracts/scrubSentryEvent';
import { settings } from '@/contracts/settings';

type Client = typeof import('@sentry/react-native');

/** Large, and of no use to a build that reports nowhere: loaded only by one that does. */
let client: Promise<Client> | null = null;

/** Before anything else can fail. Without an address nothing is ever reported. */
export function initErrorTracking() {
  if (!settings.errorReportingDsn) return;
  client = import('@sentry/react-native').then((sentry) => {
    sentry.init({
      dsn: settings.errorReportingDsn,
      environment: 'production',
      sendDefaultPii: false,
      tracesSampleRate: 0,
      beforeBreadcrumb: () => null,
      // The phone's own half of the client keeps crumbs too, and adds them to every report.
      beforeSend: (event) => scrubSentryEvent({ ...event, breadcrumbs: undefined }),
      // What that half reports by itself never passes here: it would leave as it is.
      enableNativeCrashHandling: false,
    });
    return sentry;
  });
  client.catch(() => {});
}

/** `component` says where it happened. */
export function reportError(error: unknown, component: string) {
  client?.then((sentry) => sentry.captureException(error, { tags: { component } })).catch(() => {});
}
