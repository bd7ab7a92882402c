import { DEMO_ACCOUNT } from './demoFamily';
import { startService } from './startService';

const port = Number(process.env.PORT ?? 4310);

async function main() {
  const service = await startService({
    port,
    file: process.env.SERVICE_FILE ?? '.data/service.sqlite',
    testSwitches: process.env.TEST_SWITCHES === '1',
    appUrl: process.env.APP_URL,
  });
  console.log(
    `Семейный сервис: ${service.url} · вход: ${DEMO_ACCOUNT.email}, пароль ${DEMO_ACCOUNT.password}`,
  );

  for (const signal of ['SIGINT', 'SIGTERM'] as const) {
    process.once(signal, async () => {
      await service.stop();
      process.exit(0);
    });
  }
}

main().catch((error) => {
  const isBusy = (error as NodeJS.ErrnoException).code === 'EADDRINUSE';
  console.error(isBusy ? `Порт ${port} занят: задай другой, например PORT=${port + 1}` : error);
  process.exit(isBusy ? 98 : 1);
});
