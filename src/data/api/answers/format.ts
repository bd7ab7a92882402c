/**
 * The format of a response, reduced from its schema to what the phone checks: no lengths, patterns
 * or enum values. A string other than those listed here is the name of another format.
 */
export type Format =
  | 'text'
  | 'number'
  | 'boolean'
  /** A date, with or without its time. */
  | 'moment'
  | 'anything'
  | (string & {})
  | { orNull: Format }
  | { list: Format; least?: number }
  | { fields: Record<string, Format | Spare> }
  | Kinds;

/** A field that may be absent. `else` is its default. */
export type Spare = { is: Format; else?: unknown };

/** A discriminated union. Of an unknown kind, only the fields that all kinds share are read. */
export type Kinds = { by: string; kinds: Record<string, Format>; common: Format };
