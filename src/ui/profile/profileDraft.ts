import { parseAliases } from './parseAliases';

export type ProfileMember = Readonly<{
  id: string;
  displayName: string;
  aliases: readonly string[];
}>;

type Field = 'name' | 'aliases';
type Texts = Readonly<Record<Field, string>>;

/** What a save sends. A blank name stays at home, the other names go without it. */
export type ProfileChange = { displayName?: string; aliases: string[] };

export type ProfileDraft = Readonly<{
  texts: Texts;
  /** Edited here since the last save. All other fields follow the server. */
  touched: ReadonlySet<Field>;
  /** Edited while a save was on its way: newer than anything the server knows. */
  overtaken: ReadonlySet<Field>;
  sent: Texts | null;
  server: Texts & { id: string | null };
}>;

const NONE: ReadonlySet<Field> = new Set();
const FIELDS = ['name', 'aliases'] as const;

const serverTexts = (member: ProfileMember | null) => ({
  id: member?.id ?? null,
  name: member?.displayName ?? '',
  aliases: member?.aliases.join(', ') ?? '',
});

const plain = ({ name, aliases }: Texts): Texts => ({
  name: name.trim(),
  aliases: parseAliases(aliases).join(', '),
});

export function startDraft(member: ProfileMember | null): ProfileDraft {
  const server = serverTexts(member);
  const texts = { name: server.name, aliases: server.aliases };
  return { texts, touched: NONE, overtaken: NONE, sent: null, server };
}

/** Takes over what is new on the server; gives the same draft back when nothing is. */
export function followMember(draft: ProfileDraft, member: ProfileMember | null): ProfileDraft {
  const server = serverTexts(member);
  if (server.id !== draft.server.id) return startDraft(member);

  const news = FIELDS.filter(
    (field) => !draft.touched.has(field) && server[field] !== draft.server[field],
  );
  if (news.length === 0) return draft;
  const taken = Object.fromEntries(news.map((field) => [field, server[field]]));
  return {
    ...draft,
    texts: { ...draft.texts, ...taken },
    server: { ...draft.server, ...taken },
  };
}

export const editDraft = (draft: ProfileDraft, field: Field, text: string): ProfileDraft => ({
  ...draft,
  texts: { ...draft.texts, [field]: text },
  touched: new Set(draft.touched).add(field),
});

export const beginSubmit = (draft: ProfileDraft): ProfileDraft => ({ ...draft, sent: draft.texts });

/** Only what still reads as it was sent is done with; newer words stay and wait for their turn. */
export function markSaved(draft: ProfileDraft): ProfileDraft {
  const { texts, sent } = draft;
  if (!sent) return { ...draft, touched: NONE, overtaken: NONE };
  const [now, then] = [plain(texts), plain(sent)];
  return {
    ...draft,
    sent: null,
    touched: new Set(FIELDS.filter((field) => texts[field] !== sent[field])),
    overtaken: new Set(FIELDS.filter((field) => now[field] !== then[field])),
  };
}

/** The fields that the server doesn't have yet. */
function unsavedFields(draft: ProfileDraft, member: ProfileMember | null): Field[] {
  if (!member) return [];
  const now = plain(draft.texts);
  const server = serverTexts(member);
  return FIELDS.filter(
    (field) =>
      draft.touched.has(field) && (draft.overtaken.has(field) || now[field] !== server[field]),
  );
}

export const isDirty = (draft: ProfileDraft, member: ProfileMember | null) =>
  unsavedFields(draft, member).length > 0;

export function unsavedChange(
  draft: ProfileDraft,
  member: ProfileMember | null,
): ProfileChange | null {
  const displayName = draft.texts.name.trim();
  const unsaved = unsavedFields(draft, member).filter((field) => field !== 'name' || displayName);
  if (unsaved.length === 0) return null;
  const aliases = parseAliases(draft.texts.aliases);
  return displayName ? { displayName, aliases } : { aliases };
}
