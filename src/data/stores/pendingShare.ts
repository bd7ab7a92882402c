import type { LocalFile } from '../platform/fileSystem';
import { adoptSharedFile, removeLocalFile } from '../platform/localFiles';
import type { SharedContent, SharedFile } from '../platform/sharedContent';
import { showActionToast } from './actionToast';
import { createStore, useStore } from './createStore';

export type Share = { kind: 'text'; text: string } | { kind: 'photo'; photo: LocalFile };

const MAX_TEXT_LENGTH = 8192;

const pending = createStore<Share | null>(null);

const photoOf = (share: Share | null) => (share?.kind === 'photo' ? share.photo.uri : null);

/** Keeps shared content until the chat takes it. The newest replaces the others. */
export function offerShare(share: Share) {
  const left = photoOf(pending.get());
  if (left && left !== photoOf(share)) removeLocalFile(left);
  pending.set(share);
}

/** Incremented with each share, and when pending ones are cleared, to discard late files. */
let arrivals = 0;

/** Receives content from another app: its first picture, or else its text. */
export async function receiveShare({ files, text }: SharedContent) {
  const mine = ++arrivals;
  const picture = files?.find(({ mimeType }) => mimeType?.startsWith('image/'));
  const words = text?.trim().slice(0, MAX_TEXT_LENGTH);
  if (picture) await receivePhoto(picture, () => mine === arrivals);
  else if (words) offerShare({ kind: 'text', text: words });
}

/** Copied at once: our access is short, and the member may have to sign in first. */
async function receivePhoto(file: SharedFile, isWanted: () => boolean) {
  const uri = await adoptSharedFile(file).catch(() => null);
  if (!isWanted()) return void (uri && removeLocalFile(uri));
  if (!uri) return showActionToast({ text: 'Не получилось открыть фото — попробуй ещё раз' });
  const name = file.fileName || `photo-${Date.now()}.jpg`;
  offerShare({ kind: 'photo', photo: { uri, name, mimeType: file.mimeType || 'image/jpeg' } });
}

/** Returns the share and removes it here. The photo's file then belongs to the caller. */
export function takeShare(): Share | null {
  const share = pending.get();
  if (share) pending.set(null);
  return share;
}

/** Shared texts that the chat offers, the newest first. They outlive the chat screen. */
const held = createStore<readonly string[]>([]);

const heldBut = (text: string) => held.get().filter((other) => other !== text);

export const holdSharedText = (text: string) => held.set([text, ...heldBut(text)]);
export const releaseSharedText = (text: string) => held.set(heldBut(text));
export const useHeldTexts = () => useStore(held);

export function clearPendingShare() {
  arrivals += 1;
  held.set([]);
  const left = photoOf(takeShare());
  if (left) removeLocalFile(left);
}

export const usePendingShare = () => useStore(pending);
