import { exportArchiveName } from '@/contracts/exportArchive';
import { api } from '../api';
import { ApiError } from '../api/errors';
import { fileSystem } from '../platform/fileSystem';
import { randomHex } from '../platform/randomHex';
import { shareFile } from '../platform/shareFile';

const FOLDER_PREFIX = 'tamiro-export-';
const TIMEOUT_MS = 60_000;
/** The first bytes of every zip file. */
const ZIP = 'PK';
/** The app that received the archive may still be reading it. */
const KEEP_MS = 600_000;

const REFUSALS: Record<string, string> = {
  401: 'Сессия закончилась, войди снова',
  429: 'Слишком частые выгрузки, попробуй позже',
};

/** Downloads the member's archive and hands it to the system's share sheet. */
export async function saveDataExport(token: string): Promise<'shared'> {
  const folder = `${fileSystem.cache()}/${FOLDER_PREFIX}${randomHex(8)}`;
  const file = `${folder}/${exportArchiveName(new Date())}`;
  await download(token, file).catch((error) => {
    removeQuietly(folder);
    throw error;
  });
  setTimeout(() => removeQuietly(folder), KEEP_MS);
  await shareFile(file, { mimeType: 'application/zip', UTI: 'public.zip-archive' });
  return 'shared';
}

async function download(token: string, file: string) {
  const controller = new AbortController();
  const timer = setTimeout(() => controller.abort(), TIMEOUT_MS);
  const { signal } = controller;
  const { url, headers } = api.exportArchiveRequest(token);
  try {
    await fileSystem.download(url, file, { headers, signal });
    // A hotel's Wi-Fi may respond with a page of its own.
    if (!(await fileSystem.startsWith(file, ZIP))) {
      throw new ApiError(0, 'Нет связи с сервером, проверь интернет');
    }
  } catch (error) {
    throw downloadFailure(error, signal.aborted);
  } finally {
    clearTimeout(timer);
  }
}

/** The phone's downloader reports the status only in the error's message. */
export function downloadFailure(error: unknown, aborted: boolean): unknown {
  if (aborted) return new ApiError(0, 'Сервер не ответил вовремя, попробуй ещё раз');
  const status = error instanceof Error ? /\b[45]\d\d\b/.exec(error.message)?.[0] : undefined;
  const text = status && REFUSALS[status];
  return text ? new ApiError(Number(status), text) : error;
}

function removeQuietly(folder: string) {
  try {
    fileSystem.remove(folder);
  } catch {
    // The next start tries again.
  }
}

/** Deletes archives that an earlier run of the app has left. */
export async function clearExportCache() {
  const names = await fileSystem.list(fileSystem.cache()).catch(() => []);
  for (const name of names) {
    if (name.startsWith(FOLDER_PREFIX)) removeQuietly(`${fileSystem.cache()}/${name}`);
  }
}
