/*
 * Stores a message as a note, either because it begins with «заметка» or because it looks like a
 * code, a size or an address worth keeping.
 */
import { addNote } from '../notes';
import type { Service } from '../service';
import type { Heard } from './heard';
import { notice, type Reply } from './reply';

/**
 * The last character must not be a question mark: «код домофона?» asks for the code and is not
 * kept.
 */
const REFERENCE = /^(?:коды?|пароль|размеры?|номера?|адрес)[\s:].*[^?]$/s;

function keep(service: Service, heard: Heard, text: string): Reply {
  addNote(service, heard.me, text);
  return notice(heard, { reason: 'note_stored' });
}

/** «заметка: …», whatever its words would ask for otherwise. */
export function note(service: Service, heard: Heard): Reply | null {
  const [, said] = /^заметка[\s:,]+(.+)$/is.exec(heard.text) ?? [];
  return said ? keep(service, heard, said) : null;
}

/** «код домофона — 7314» */
export const noteReference = (service: Service, heard: Heard): Reply | null =>
  REFERENCE.test(heard.norm) ? keep(service, heard, heard.text) : null;
