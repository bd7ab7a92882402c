// The language model is careless with formats: it leaves fields out and sends lists as text.

export type LooseObject = Record<string, unknown>;

export const isPlainObject = (value: unknown): value is LooseObject =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Parses a text that holds JSON of the wanted kind. Anything else is returned unchanged. */
export function readJsonText(value: unknown, isWanted: (read: unknown) => boolean): unknown {
  if (typeof value !== 'string') return value;
  try {
    const read: unknown = JSON.parse(value);
    return isWanted(read) ? read : value;
  } catch {
    return value;
  }
}
