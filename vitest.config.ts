import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vitest/config';

export default defineConfig({
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  test: {
    include: ['{src,service,tools}/**/*.test.{ts,tsx}'],
    globals: true,
    setupFiles: ['src/data/testing/setup.ts'],
  },
});
