import { startService } from './startService';

const port = Number(process.env.PORT ?? 4310);
const file = process.env.SERVICE_FILE ?? '.data/service.sqlite';

async function main() {
  const service = await startService({
    port,
    file,
    testSwitches: process.env.TEST_SWITCHES === '1',
    appUrl: process.env.APP_URL,
  });
  console.log(`Family service: ${service.url} (letters that it would have sent: /_letters)`);

  // A signal may come twice: `node --watch` passes on what the whole process group has got.
  await new Promise<void>((resolve) => {
    for (const signal of ['SIGINT', 'SIGTERM'] as const) process.on(signal, () => resolve());
  });
  await service.stop();
  process.exit(0);
}

main().catch((error: Error & { code?: string }) => {
  if (error.code === 'EADDRINUSE') {
    console.error(`Port ${port} is taken: choose another, as in PORT=${port + 1}`);
  } else if (error.code) {
    // Errors of the operating system, such as a folder that isn't writable.
    console.error(`The family service can't keep its data in ${file}: ${error.message}.`);
    console.error('Make the file and its folder writable, or delete the file to begin anew.');
  } else {
    console.error(error);
  }
  process.exit(1);
});
