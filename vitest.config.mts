import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vitest/config';

/** These tests change the time zone, which applies to a whole process. */
const OWN_PROCESS = [
  'src/contracts/rules/timezone.test.ts',
  'src/data/session/useDeviceTimezone.test.ts',
];

export default defineConfig({
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  test: {
    globals: true,
    // The tests run beside three builds, where starting a service can take several seconds.
    testTimeout: 20_000,
    setupFiles: ['src/data/testing/setup.ts'],
    projects: [
      // A thread starts in half the time of a process.
      {
        extends: true,
        test: {
          name: 'threads',
          pool: 'threads',
          include: ['{src,service,tools}/**/*.test.{ts,tsx}'],
          exclude: OWN_PROCESS,
        },
      },
      { extends: true, test: { name: 'processes', pool: 'forks', include: OWN_PROCESS } },
    ],
  },
});
