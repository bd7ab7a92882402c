import { useState } from 'react';

const FRESH_MS = 60_000;

/** Whether the entry was less than a minute old when it was mounted. */
export const useIsFresh = (createdAt: string) =>
  useState(() => Date.now() - Date.parse(createdAt) < FRESH_MS)[0];
