/*
 * Passes errors through the real reporting code to a JavaScript Sentry client whose transport
 * keeps each envelope as text in `sent`. The inputs hide the word SECRET in different places, so
 * one search of that text shows whether any of them got through.
 */
import * as sentry from '@sentry/core';
import { settings } from '@/contracts/settings';
import { ApiError } from '../api/errors';
import { initErrorTracking, reportError } from './reporting';

/**
 * Vitest moves mock factories above the imports, so the array they use has to be hoisted with
 * them.
 */
const sent = vi.hoisted(() => [] as string[]);

// The native package can't run here, but the client that builds its reports can.
vi.mock('@sentry/react-native', () => ({
  captureException: sentry.captureException,
  init(options: object) {
    const client = new sentry.ServerRuntimeClient({
      ...options,
      integrations: [
        sentry.linkedErrorsIntegration(),
        sentry.extraErrorDataIntegration(),
        {
          name: 'Phone',
          // Adds breadcrumbs while the event is being processed, which `beforeBreadcrumb` can't
          // prevent. They can only be removed in `beforeSend`.
          processEvent: (event) => ({ ...event, breadcrumbs: [{ message: 'tap' }] }),
        },
      ],
      stackParser: sentry.createStackParser(sentry.nodeStackLineParser()),
      transport: (transport) =>
        sentry.createTransport(transport, async ({ body }) => {
          sent.push(String(body));
          return {};
        }),
    });
    sentry.getCurrentScope().setClient(client);
    client.init();
  },
}));

const link = 'https://app.tamiro.example/enter?token=SECRET-in-a-link';
const chained = new ApiError(0, `GET ${link} failed`);
chained.cause = new TypeError('Authorization: Bearer SECRET.of.session');

test.each<[string, unknown]>([
  ['an error with its cause', chained],
  ['what a native module throws', { code: 'E_REGISTER', token: 'SECRET-of-push' }],
  ['a bare text', '{"password":"SECRET","email":1}'],
])('%s is reported without secrets or breadcrumbs', async (_name, error) => {
  settings.errorReportingDsn = `https://${'a'.repeat(32)}@errors.example/1`;
  initErrorTracking();
  // The package is imported asynchronously, so the client doesn't exist yet when
  // `initErrorTracking` returns.
  await vi.waitFor(() => expect(sentry.getClient()).toBeDefined());
  sentry.setUser({ id: 'SECRET member' });
  sentry.addBreadcrumb({ category: 'navigation', message: 'SECRET screen' });

  // Forgets anything sent during setup, so the single envelope expected below is the one of this
  // report.
  sent.length = 0;
  reportError(error, 'notification-later');
  await vi.waitFor(() => expect(sent).toHaveLength(1));
  expect(sent[0]).toContain('"component":"notification-later"');
  expect(sent[0]).toContain('"environment":"production"');
  expect(sent[0]).not.toContain('SECRET');
  expect(sent[0]).not.toContain('breadcrumbs');
});
