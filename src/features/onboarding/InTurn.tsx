import { Children, type ReactNode } from 'react';
import { useInTurn } from './useInTurn';

/** Mounts its children one by one. */
export function InTurn({ children }: { children: ReactNode }) {
  const all = Children.toArray(children);
  return all.slice(0, useInTurn(all.length));
}
