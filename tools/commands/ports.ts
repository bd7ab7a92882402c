import { createServer } from 'node:net';

const isFree = (port: number) =>
  new Promise<boolean>((resolve) => {
    const probe = createServer();
    probe.once('error', () => resolve(false));
    // Resolves only after closing, so that the probe itself no longer holds the port.
    probe.listen(port, '127.0.0.1', () => probe.close(() => resolve(true)));
  });

/** The requested port, or the next free one after it. */
export async function freePort(wished: number): Promise<number> {
  // Fifty candidates: 8081 to 8130, for example.
  for (let port = wished; port < wished + 50; port += 1) {
    if (await isFree(port)) return port;
  }
  throw new Error(`No free port between ${wished} and ${wished + 49}.`);
}
