import { type RefObject, useLayoutEffect } from 'react';
import type { ViewInstance } from 'react-native';
import { useActionToast } from '@/data/stores/actionToast';
import { createStore, useStore } from '@/data/stores/createStore';
import { readFromOpener } from '@/ui/spoken/opener';
import { readFrom } from '@/ui/spoken/readFrom';

type Field = RefObject<ViewInstance | null>;

/** That of the layer below the toasts. */
const field = createStore<Field | null>(null);
/** The last toast that stood at the top. */
const raisedId = createStore<number | null>(null);
const height = createStore(0);

/** For a layer that grows from the bottom upwards, where toasts usually are. */
export function useToastsAtTop(isWanted: boolean, itsField: Field) {
  const shownId = useActionToast()?.id;
  useLayoutEffect(() => {
    if (!isWanted) return;
    field.set(itsField);
    return () => field.set(null);
  }, [isWanted, itsField]);
  useLayoutEffect(() => {
    if (isWanted && shownId !== undefined) raisedId.set(shownId);
  }, [isWanted, shownId]);
}

/**
 * A toast stays at the top once that layer has closed. It would jump back, and cover what Тамиро says
 * there about the next phrase.
 */
export function useIsToastAtTop(id: number | undefined) {
  const wasRaised = useStore(raisedId) === id;
  return useStore(field) !== null || wasRaised;
}

/** Where a screen reader continues when a toast has closed. Such a layer covers the opener. */
export function readBelowToasts() {
  const layer = field.get();
  if (layer) readFrom(layer.current);
  else readFromOpener();
}

export const noteToastHeight = height.set;

/** What such a layer leaves free at the top. 0 without a toast. */
export function useToastHeight() {
  const shown = useStore(height);
  return useActionToast() ? shown : 0;
}
