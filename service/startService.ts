import type { Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { createAdaptorServer } from '@hono/node-server';
import { createApp } from './app';
import { answerUnanswered } from './assistant/hear';
import { fillDemo } from './demo/demoFamily';
import { markOlderLessons } from './records/olderLessons';
import { createService } from './store/service';

export type Options = {
  /** 0 takes any free port. */
  port?: number;
  /** The data file. With ':memory:' the data end with the process. */
  file?: string;
  /** Faults, the request log and the other switches under /_test. */
  testSwitches?: boolean;
  /** The app's address, for the links in letters. */
  appUrl?: string;
};

/** Only this machine can reach it. */
const HOST = '127.0.0.1';

export async function startService({
  port = 0,
  file = ':memory:',
  testSwitches = false,
  appUrl = 'http://localhost:8081',
}: Options = {}) {
  const service = createService(file, appUrl);
  if (service.store.families.all().length === 0) {
    service.store.transaction(() => fillDemo(service));
  }

  service.store.transaction(() => markOlderLessons(service));
  answerUnanswered(service);

  const app = createApp(service, testSwitches);
  const server = createAdaptorServer({
    fetch: app.fetch,
    // Otherwise the tests' own `Request` and `Response` would be replaced, too.
    overrideGlobalObjects: false,
  }) as Server;
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, HOST, resolve);
  }).catch((error) => {
    service.store.close();
    throw error;
  });

  return {
    url: `http://${HOST}:${(server.address() as AddressInfo).port}`,
    /** Also ends open long polls, as when a real service goes down. */
    stop: () =>
      new Promise<void>((resolve) => {
        service.closing.abort();
        server.close(() => {
          service.store.close();
          resolve();
        });
        server.closeAllConnections();
      }),
  };
}
