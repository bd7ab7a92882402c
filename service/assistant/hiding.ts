/*
 * Makes private what the assistant's last answer wrote down, when the member's message says only
 * that it is for them. The ids come from the memo kept with that answer, and the rows are looked
 * up anew. Events go through `editRecord`, while the other three kinds are put straight back into
 * their stores.
 */
import { readPrivacy } from '@/contracts/rules/phrase/onlyForMe';
import { editRecord } from '../editRecord';
import type { MemoryRow } from '../rows';
import type { Service } from '../service';
import type { Heard } from './heard';
import { type Reply, sayText } from './reply';
import { saidBefore } from './saidBefore';

/** What an answer remembers of the things that it has written down. */
type Written = {
  purchases?: string[];
  notes?: string[];
  memory?: { after: MemoryRow }[];
  saved?: string[];
};

/** «Купить подарок Косте», and then «только для меня» */
export function hideLast(service: Service, heard: Heard): Reply | null {
  const { text, isPrivate } = readPrivacy(heard.text);
  // Text left over means that the member is saying something new, not speaking of the last answer.
  if (!isPrivate || text) return null;
  const { store } = service;
  const memo = (saidBefore(service, heard).at(-1)?.memo ?? {}) as Written;
  const visibility = 'PRIVATE' as const;
  // An id whose row has been removed since yields an empty list, which `flatMap` drops.
  const purchases = (memo.purchases ?? []).flatMap((id) => store.purchases.get(id) ?? []);
  const notes = (memo.notes ?? []).flatMap((id) => store.notes.get(id) ?? []);
  const facts = (memo.memory ?? []).flatMap(({ after }) => store.memory.get(after.id) ?? []);
  const records = (memo.saved ?? []).flatMap((id) => store.events.get(id) ?? []);
  if (purchases.length + notes.length + facts.length + records.length === 0) return null;

  for (const row of purchases) store.purchases.put({ ...row, visibility });
  for (const row of notes) store.notes.put({ ...row, visibility });
  for (const row of facts) store.memory.put({ ...row, visibility });
  for (const row of records) editRecord(service, heard.me, row, { visibility });
  return sayText(heard.messageId, 'Готово, теперь это видно только тебе.');
}
