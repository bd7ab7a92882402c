type QueryValue = string | string[] | undefined;

/** The first value of a repeated key. Empty if the key is missing. */
export const firstValue = (value: QueryValue): string =>
  (Array.isArray(value) ? value[0] : value) ?? '';

/** For secrets: a repeated key is a forged or broken link, so it counts as empty. */
export const onlyValue = (value: QueryValue): string => (typeof value === 'string' ? value : '');
