import { startService } from '../../service/startService';
import { run } from './processes';

/** The walks mostly wait until the screen reader has finished speaking. */
const SIDE_BY_SIDE = 3;

/** Runs `tests/phone/` on the app's Android code. Arguments, such as a file, go to Jest. */
export async function walkOnPhone(args: string[] = [], isWatched = false) {
  const services = await Promise.all(
    Array.from({ length: SIDE_BY_SIDE }, () => startService({ testSwitches: true })),
  );
  try {
    return await run(
      'jest',
      [
        '--config=tests/phone/jest.config.js',
        `--maxWorkers=${SIDE_BY_SIDE}`,
        '--forceExit',
        ...args,
      ],
      {
        isWatched,
        env: {
          FAMILY_SERVICES: services.map(({ url }) => url).join(' '),
          // The simulated phone is in the demo family's time zone.
          TZ: 'Europe/Moscow',
          // Beside all other checks, the app may be too slow for a walk: a failure is retried once.
          ...(!isWatched && { CI: '1' }),
        },
      },
    );
  } finally {
    await Promise.all(services.map(({ stop }) => stop()));
  }
}
