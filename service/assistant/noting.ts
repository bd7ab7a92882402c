import { addNote } from '../notes';
import type { Service } from '../service';
import type { Heard } from './heard';
import { notice, type Reply } from './reply';

/** «заметка: …», and facts worth keeping such as «код домофона — 7314» */
export function note(service: Service, heard: Heard): Reply | null {
  const [, said] = /^заметка[\s:,]+(.+)$/is.exec(heard.text) ?? [];
  const isReference =
    /^(?:код|пароль|размер|номер|адрес)/.test(heard.norm) && !heard.norm.endsWith('?');
  if (!said && !isReference) return null;
  addNote(service, heard.me, said ?? heard.text);
  return notice(heard, { reason: 'note_stored' });
}
