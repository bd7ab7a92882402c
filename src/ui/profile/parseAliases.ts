const MAX_ALIASES = 20;

/** «мама, Лена, , мамуля» → ['мама', 'Лена', 'мамуля'] */
export const parseAliases = (text: string): string[] =>
  text
    .split(',')
    .map((alias) => alias.trim())
    .filter(Boolean)
    .slice(0, MAX_ALIASES);
