import { rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { startService } from '../service/startService';
import { createClient } from '../service/testing/client';
import { switchesOf } from './serviceSwitches';

/** The service of one browser. A scenario can stop it, make requests fail and read its log. */
export type FamilyService = Awaited<ReturnType<typeof openFamilyService>>;

export async function openFamilyService(appUrl: string, name: string) {
  // A file, so that the data survives a restart of the service.
  const file = path.join(tmpdir(), `tamiro-${process.pid}-${name}.sqlite`);
  const options = { file, testSwitches: true, appUrl };
  let running: Awaited<ReturnType<typeof startService>> | null = await startService(options);
  const { url } = running;
  const port = Number(new URL(url).port);
  const client = createClient(url);
  const switches = switchesOf(client);

  const service = {
    ...switches,
    url,
    port,
    client,
    stop: async () => {
      await running?.stop();
      running = null;
    },
    start: async () => {
      running ??= await startService({ ...options, port });
    },
    reset: async (now?: string) => {
      await service.start();
      await switches.reset(now);
    },
    close: async () => {
      await service.stop();
      for (const end of ['', '-wal', '-shm']) rmSync(file + end, { force: true });
    },
  };
  return service;
}
