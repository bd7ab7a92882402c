import { scrubSentryEvent } from '@/contracts/scrubSentryEvent';
import { settings } from '@/contracts/settings';

type Client = typeof import('@sentry/react-native');

/** A large package, loaded only by builds that report errors. */
let client: Promise<Client> | null = null;

/** Called before anything else can fail. Without a DSN nothing is reported. */
export function initErrorTracking() {
  if (!settings.errorReportingDsn) return;
  client = import('@sentry/react-native').then((sentry) => {
    sentry.init({
      dsn: settings.errorReportingDsn,
      environment: 'production',
      sendDefaultPii: false,
      tracesSampleRate: 0,
      beforeBreadcrumb: () => null,
      // The native SDK collects breadcrumbs, too, and adds them to every report.
      beforeSend: (event) => scrubSentryEvent({ ...event, breadcrumbs: undefined }),
      // Native crash reports don't pass through `beforeSend`, so they would be sent unscrubbed.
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
