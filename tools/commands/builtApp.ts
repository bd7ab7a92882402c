import { createReadStream, existsSync, statSync } from 'node:fs';
import { createServer } from 'node:http';
import path from 'node:path';
import { run } from './processes';

/**
 * The service's URL in the built app. Its host name doesn't exist: each browser maps it to a local
 * service, so that scenarios run in parallel, each with a family of its own.
 */
export const TEST_SERVICE_URL = 'http://service.test';

/** The browser argument that maps the host name to a port. */
export const behindTestService = (port: number) =>
  `--host-resolver-rules=MAP ${new URL(TEST_SERVICE_URL).hostname} 127.0.0.1:${port}`;

export const APP_FOLDER = 'dist/app';
export const GALLERY_FOLDER = 'dist/gallery';

const BUILD = {
  CI: '1',
  EXPO_PUBLIC_API_URL: TEST_SERVICE_URL,
  EXPO_PUBLIC_UPDATE_CHANNEL: 'development',
};

/** Builds the web version of the app, or of the gallery of UI components. */
export function buildForBrowser(folder: string, routes?: string) {
  return run('expo', ['export', '-p', 'web', '--output-dir', folder], {
    env: { ...BUILD, ...(routes && { TAMIRO_ROUTES: routes }) },
  });
}

/** Builds the Android bundle as plain JavaScript, without compiling it for Hermes. */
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

/** Files whose name contains a hash of their content can be cached forever. */
const NAMED_BY_CONTENT = /[.-][0-9a-f]{32}\.\w+$/;

/** Serves a built folder like its web host: files as they are, the app's page for any other URL. */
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
