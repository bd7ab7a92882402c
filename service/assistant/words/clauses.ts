const BETWEEN = /(?:[,.;!]+(?=[\sа-яё])|\s[–—-](?=\s))\s*(?:а\s+)?/i;

/** «Взял молоко. Порошка нет нигде» → «Взял молоко», «Порошка нет нигде» */
export const clausesIn = (said: string): string[] =>
  said
    .replace(/[\s,.;!]+$/, '')
    .split(BETWEEN)
    .filter(Boolean);
