type QueryValue = string | string[] | undefined;

/** A key that an address repeats counts once, with its first value; a missing one is empty. */
export const firstValue = (value: QueryValue): string =>
  (Array.isArray(value) ? value[0] : value) ?? '';

/** For secrets: a repeated key is a forged or broken link, so it counts as empty. */
export const onlyValue = (value: QueryValue): string => (typeof value === 'string' ? value : '');
