import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vitest/config';

export default defineConfig({
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  test: {
    include: ['{src,service,tools}/**/*.test.{ts,tsx}'],
    globals: true,
    // These run beside three builds, where starting a service can take several seconds.
    testTimeout: 20_000,
    setupFiles: ['src/data/testing/setup.ts'],
  },
});
