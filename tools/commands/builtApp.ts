import { createReadStream, existsSync, statSync } from 'node:fs';
import { createServer } from 'node:http';
import path from 'node:path';
import { run } from './processes';

/**
 * The built app asks for its service under a name that exists nowhere. Each browser is told
 * which local service stands behind it, so that scenarios run side by side, a family each.
 */
export const TEST_SERVICE_URL = 'http://service.test';

/** The browser's argument that tells it. */
export const behindTestService = (port: number) =>
  `--host-resolver-rules=MAP ${new URL(TEST_SERVICE_URL).hostname} 127.0.0.1:${port}`;

export const APP_FOLDER = 'dist/app';
export const GALLERY_FOLDER = 'dist/gallery';

const BUILD = {
  CI: '1',
  EXPO_PUBLIC_API_URL: TEST_SERVICE_URL,
  EXPO_PUBLIC_UPDATE_CHANNEL: 'development',
};

/** Builds the browser's version of the app, or of the gallery of its UI kit. */
export function buildForBrowser(folder: string, routes?: string) {
  return run('expo', ['export', '-p', 'web', '--output-dir', folder], {
    env: { ...BUILD, ...(routes && { TAMIRO_ROUTES: routes }) },
  });
}

/** Builds what an Android phone runs, as text: Hermes would get it compiled. */
export function buildForPhone(folder: string) {
  return run('expo', ['export', '-p', 'android', '--no-bytecode', '--output-dir', folder], {
    env: BUILD,
  });
}

const TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json',
  '.wasm': 'application/wasm',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.webp': 'image/webp',
  '.ttf': 'font/ttf',
  '.ico': 'image/x-icon',
};

/** A file whose name changes with what it holds is fetched once. */
const NAMED_BY_CONTENT = /[.-][0-9a-f]{32}\.\w+$/;

/** Serves a built folder as its web host would: files as they are, any other path opens the app. */
export function serveBuilt(folder: string, port: number) {
  const root = path.resolve(folder);
  const server = createServer((request, response) => {
    const { pathname } = new URL(request.url ?? '/', 'http://localhost');
    const wanted = path.join(root, decodeURIComponent(pathname));
    const isFile = wanted.startsWith(root) && existsSync(wanted) && statSync(wanted).isFile();
    const file = isFile ? wanted : path.join(root, 'index.html');
    response.setHeader('Content-Type', TYPES[path.extname(file)] ?? 'application/octet-stream');
    if (NAMED_BY_CONTENT.test(file))
      response.setHeader('Cache-Control', 'max-age=31536000, immutable');
    createReadStream(file).pipe(response);
  });
  return new Promise<{ url: string; close: () => void }>((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, '127.0.0.1', () => {
      const address = server.address();
      const taken = typeof address === 'object' && address ? address.port : port;
      resolve({ url: `http://127.0.0.1:${taken}`, close: () => server.close() });
    });
  });
}
