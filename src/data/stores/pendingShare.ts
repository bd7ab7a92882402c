import type { LocalFile } from '../platform/fileSystem';
import { removeLocalFile } from '../platform/localFiles';
import { createStore, useStore } from './createStore';

export type Share = { kind: 'text'; text: string } | { kind: 'photo'; photo: LocalFile };

export type ShareIntent = {
  files?: { path?: string | null; mimeType?: string | null; fileName?: string | null }[] | null;
  text?: string | null;
  webUrl?: string | null;
};

const MAX_TEXT_LENGTH = 8192;

/** The phone puts `file://` before a bare path, and a name may hold anything: «Скидка 50%.jpg». */
const escapePath = (uri: string) =>
  uri.startsWith('file://') ? encodeURI(uri).replace(/[?#]/g, encodeURIComponent) : uri;

/** What another app handed over: its first picture, else its text, else its link. */
export function shareFromIntent({ files, text, webUrl }: ShareIntent): Share | null {
  for (const { path, mimeType, fileName } of files ?? []) {
    if (!path || !mimeType?.startsWith('image/')) continue;
    const name = fileName || `photo-${Date.now()}.jpg`;
    return { kind: 'photo', photo: { uri: escapePath(path), name, mimeType } };
  }
  const shared = (text?.trim() || webUrl?.trim() || '').slice(0, MAX_TEXT_LENGTH);
  return shared ? { kind: 'text', text: shared } : null;
}

const pending = createStore<Share | null>(null);

const photoOf = (share: Share | null) => (share?.kind === 'photo' ? share.photo.uri : null);

/** Keeps a share until the chat takes it. The newest one wins. */
export function offerShare(share: Share) {
  const left = photoOf(pending.get());
  if (left && left !== photoOf(share)) removeLocalFile(left);
  pending.set(share);
}

/** Hands the share over, the photo's file included. */
export function takeShare(): Share | null {
  const share = pending.get();
  if (share) pending.set(null);
  return share;
}

/** The texts that the chat has taken and offers, the newest first. They outlive its screen. */
const held = createStore<readonly string[]>([]);

const heldBut = (text: string) => held.get().filter((other) => other !== text);

export const holdSharedText = (text: string) => held.set([text, ...heldBut(text)]);
export const releaseSharedText = (text: string) => held.set(heldBut(text));
export const useHeldTexts = () => useStore(held);

export function clearPendingShare() {
  held.set([]);
  const left = photoOf(takeShare());
  if (left) removeLocalFile(left);
}

export const usePendingShare = () => useStore(pending);
