import { useState } from 'react';

export type Entrances = ReturnType<typeof createEntrances>;

/** A row is mounted again each time it scrolls into view. It makes its entrance once. */
export const useEntrances = () => useState(createEntrances)[0];

function createEntrances() {
  const spent = new Set<string>();
  return {
    isDue: (id: string) => !spent.has(id),
    spend(id: string) {
      spent.add(id);
    },
  };
}
