/*
 * Produces a chat history of any length from real answers of the assistant. `rehearse` lets it
 * answer a few phrases in a transaction that is undone, `decided` brings the resulting entries to
 * a final state, and `longHistory` repeats them with new ids and times. It returns the entries and
 * leaves storing them to the caller.
 */
import type { ChatEntry } from '@/contracts/chat/entries';
import { MS_PER_DAY } from '@/contracts/rules/zonedTime';
import { talk } from '../assistant/hear';
import type { MemberRow } from '../store/rows';
import { newId } from '../store/secrets';
import type { Service } from '../store/service';

/** One phrase for every kind of answer. */
const PHRASES = [
  'Окулист в пятницу в 16:40',
  'Что завтра?',
  'Купить гречку, сметану и корм для кота',
  'Перенеси стоматолога на послезавтра в 12',
  'Запомни: Лиза не ест рыбу; у Лёвы 35 размер обуви',
  'Что ты умеешь?',
  'Тихие часы с 22 до 7',
  'Готово: полить цветы',
  'Сводка',
  'Хор по средам в 18',
];
const APART_MS = MS_PER_DAY / 24;

/**
 * What the assistant answers to the phrases. The transaction is rolled back, so nothing else
 * remains.
 */
function rehearse(service: Service, me: MemberRow): ChatEntry[] {
  const { store } = service;
  // A unique object, so that the catch below can tell the intended rollback from a real error,
  // which is thrown on.
  const takeBack = new Error('only a rehearsal');
  let entries: ChatEntry[] = [];
  try {
    store.transaction(() => {
      // With the chat emptied, the samples come from the phrases alone. The rollback brings the
      // member's entries back.
      store.chat.removeOfMember(me.id);
      for (const text of PHRASES) talk(service, me, text);
      // Must be read before the throw, while the rows still exist. `talk` isn't awaited, so its
      // entries have to be stored by the time it returns.
      entries = store.chat.where('memberId', me.id).map(({ entry }) => entry);
      throw takeBack;
    });
  } catch (error) {
    if (error !== takeBack) throw error;
  }
  return entries;
}

/**
 * Gives an entry the state it has once nobody needs to act on it.
 */
function decided(entry: ChatEntry): ChatEntry {
  if (entry.kind === 'user') return { ...entry, status: 'PROCESSED' };
  switch (entry.type) {
    case 'card':
      return { ...entry, status: 'DONE', resolution: { accepted: 1, rejected: 0 } };
    case 'clarification':
      return { ...entry, status: 'DONE' };
    case 'edit_offer': {
      const { payload } = entry;
      // An offer that already has an outcome keeps it. Otherwise it counts as applied to its first
      // candidate.
      if (payload.resolution) return { ...entry, status: 'SHOWN' };
      const resolution = { outcome: 'applied', eventId: payload.candidates[0]?.eventId } as const;
      return { ...entry, status: 'DONE', payload: { ...payload, resolution } };
    }
    default:
      return { ...entry, status: 'SHOWN' };
  }
}

/** An entry for every hour, up to an hour ago. The member's messages are numbered. */
export function longHistory(service: Service, me: MemberRow, length: number): ChatEntry[] {
  if (length === 0) return [];
  const samples = rehearse(service, me).map(decided);
  // With a length of 3 at 12:00, the entries are at 9:00, 10:00 and 11:00.
  const start = service.now().getTime() - length * APART_MS;
  return Array.from({ length }, (_, index) => {
    // Starts over when the samples run out, which is why each copy needs an id of its own.
    const entry = samples[index % samples.length] as ChatEntry;
    return {
      ...entry,
      ...(entry.kind === 'user' && { text: `${entry.text} (№ ${index + 1})` }),
      id: newId(),
      createdAt: new Date(start + index * APART_MS).toISOString(),
    };
  });
}
