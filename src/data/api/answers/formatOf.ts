/*
 * Reduces zod schemas to the small format descriptions by which responses are read. `formatOf`
 * describes a value and `fieldOf` a field of an object, adding what to use if it is absent; both
 * go deeper through `nested`, which stops at a named schema and returns its name. Unions go
 * through `kindsOf`, which also works out the fields that all options share.
 */
import type { z } from 'zod';
import type { Format, Spare } from './format';

type Fields = Record<string, Format | Spare>;
type Schema = z.core.$ZodType;

const defOf = (schema: Schema) => (schema as z.core.$ZodTypes)._zod.def;

/** Turns schemas into formats. A named schema inside another one is referred to by its name. */
export function formatsOf(parts: Record<string, Schema>, answers: Record<string, Schema>) {
  // Looked up by object identity, so a copy of a named schema is written out in full. If one
  // schema has two names, the first wins and the second becomes a reference to it.
  const names = new Map<Schema, string>();
  for (const [name, schema] of Object.entries(answers)) {
    if (!names.has(schema)) names.set(schema, name);
  }
  const nested = (schema: Schema): Format => names.get(schema) ?? formatOf(schema, false);

  function formatOf(schema: Schema, isAnswer: boolean): Format {
    const def = defOf(schema);
    switch (def.type) {
      case 'string':
        // `date` and `datetime` give `moment`; other string formats, such as `uuid`, are plain
        // text.
        return 'format' in def && /^date/.test(String(def.format)) ? 'moment' : 'text';
      case 'enum':
        return 'text';
      case 'number':
      case 'boolean':
        return def.type;
      case 'literal':
        // The first value decides: `'EVENT'` gives `text`, `1` gives `number`, `true` gives
        // `boolean`.
        return typeof def.values[0] === 'string' ? 'text' : typeof def.values[0];
      case 'unknown':
      case 'record':
        return 'anything';
      case 'pipe':
        // The input side of a pipe describes the data as it arrives, before any transformation.
        return nested(def.in);
      case 'nullable':
        return { orNull: nested(def.innerType) };
      case 'array':
        return { list: nested(def.element), least: leastOf(schema) };
      case 'object': {
        const fields = Object.entries(def.shape).map(([name, field]) => [
          name,
          fieldOf(field, isAnswer),
        ]);
        return { fields: Object.fromEntries(fields) };
      }
      case 'union':
        // The cast relies on every union in a response having a discriminator.
        return kindsOf(def as z.core.$ZodDiscriminatedUnionDef);
      default:
        // Fails while the formats are generated, so a new schema type has to be handled here
        // before it can be used.
        throw new Error(`No answer has had a ${def.type} yet`);
    }
  }

  /**
   * An absent field gets the schema's default, otherwise null, false or an empty list. Only lists
   * at the top level of an answer are required: without them the response isn't the service's.
   */
  function fieldOf(schema: Schema, isAnswer: boolean): Format | Spare {
    const def = defOf(schema);
    switch (def.type) {
      case 'default':
        return { is: nested(def.innerType), else: def.defaultValue };
      case 'optional':
        return { is: nested(def.innerType) };
      case 'nullable':
        // No `orNull` is needed: the inner reader can't read null as text, for example, and the
        // default then puts null back.
        return { is: nested(def.innerType), else: null };
      case 'boolean':
        return { is: 'boolean', else: false };
      case 'array':
        // A list with a minimum of 1 is required at any depth, since the default `[]` would be too
        // short. A minimum of 0 counts as none.
        return isAnswer || leastOf(schema) ? nested(schema) : { is: nested(schema), else: [] };
      default:
        return nested(schema);
    }
  }

  function kindsOf({ options, discriminator: by }: z.core.$ZodDiscriminatedUnionDef): Format {
    const kinds = options.flatMap((option) =>
      [...(option._zod.propValues?.[by] ?? [])].map((kind) => [String(kind), nested(option)]),
    );
    // Uses `formatOf`, not `nested`: for a named option `nested` returns only the name, which has
    // no fields to compare.
    const [first = {}, ...others] = options.map((option) => fieldsOf(formatOf(option, false)));
    // A field is common only if its format is the same in every option. With `{ id: text, payload:
    // A }` and `{ id: text, payload: B }` only `id` remains.
    const common = Object.entries(first).filter(([name, field]) =>
      others.every((fields) => JSON.stringify(fields[name]) === JSON.stringify(field)),
    );
    return { by, kinds: Object.fromEntries(kinds), common: { fields: Object.fromEntries(common) } };
  }

  // A schema is written out under its first name only. `isAnswer` is false for the names in
  // `parts`, so their lists may be absent.
  const formats = Object.entries(answers).map(([name, schema]) => [
    name,
    names.get(schema) === name ? formatOf(schema, !(name in parts)) : nested(schema),
  ]);
  return Object.fromEntries(formats) as Record<string, Format>;
}

function leastOf(schema: Schema): number | undefined {
  // For an array with `.min(1)` this finds 1; with only `.max(5)` no check has a `minimum`, and
  // the result is `undefined`.
  const checks = defOf(schema).checks?.map(({ _zod }) => _zod.def) ?? [];
  return checks.flatMap((check) => ('minimum' in check ? [Number(check.minimum)] : []))[0];
}

function fieldsOf(format: Format): Fields {
  if (typeof format === 'string') return {};
  // An option that is itself a union contributes the fields that its own kinds share.
  if ('common' in format) return fieldsOf(format.common);
  return 'fields' in format ? format.fields : {};
}
