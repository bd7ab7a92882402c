import { startService } from '../../service/startService';
import { run } from './processes';

/** More would read and compile the same packages again, each for itself. */
const SIDE_BY_SIDE = 2;

/** Runs the app's Android code through `tests/phone/`; arguments, such as a file's name, go to Jest. */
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
          // The phone tells its own hours: it is where the demo family lives.
          TZ: 'Europe/Moscow',
        },
      },
    );
  } finally {
    await Promise.all(services.map(({ stop }) => stop()));
  }
}
