/*
 * Takes the place of the Rive package with parts that accept each call and draw nothing.
 */
import { useEffect } from 'react';

type View = { awaitViewReady: () => Promise<boolean>; pause: () => void; play: () => void };

const property = () => ({ set: () => {}, trigger: () => {} });
const instance = { enumProperty: property, numberProperty: property, triggerProperty: property };

/** The animated Тамиро: his file is rendered natively, so nothing is visible here. */
export const Alignment = { Center: 1 };
export const Fit = { Contain: 1 };
export const RiveFileFactory = { fromSource: async () => ({}) };
export const useViewModelInstance = () => ({ instance, isLoading: false });

export function RiveView({ hybridRef }: { hybridRef?: { f: (view: View) => void } }) {
  useEffect(() => {
    // The view is handed over after mounting and is ready at once, so code that awaits it goes on.
    hybridRef?.f({ awaitViewReady: async () => true, pause: () => {}, play: () => {} });
  }, [hybridRef]);
  return null;
}
