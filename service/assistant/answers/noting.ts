import { readPrivacy } from '@/contracts/rules/phrase/secret/onlyForMe';
import { isReference } from '@/contracts/rules/phrase/toRemember';
import { addNote } from '../../lists/notes';
import type { Service } from '../../store/service';
import { calledIn, type Heard } from '../words/heard';
import { notice, type Reply } from '../words/reply';

/** Not «запиши заметку», which becomes a card like any other «запиши». */
const NOTE =
  /^(?:(?:сохрани|сделай|создай|оставь)(?:те)?\s+)?(личн(?:ая|ую) |секретн(?:ая|ую) )?заметк[ау][\s:,—-]+(.+)$/is;

function keep(service: Service, heard: Heard, said: string): Reply {
  const { text, isPrivate } = readPrivacy(said, calledIn(heard));
  const { id } = addNote(service, heard.me, text, isPrivate ? 'PRIVATE' : undefined);
  return notice(heard, { reason: 'note_stored' }, { notes: [id] });
}

/** «заметка: …» is always a note, whatever its text asks for. */
export function note(service: Service, heard: Heard): Reply | null {
  const [, own, said] = NOTE.exec(heard.text) ?? [];
  return said ? keep(service, heard, own ? `${said}, только для меня` : said) : null;
}

/** «код домофона — 7314» */
export function noteReference(service: Service, heard: Heard): Reply | null {
  const said = heard.text.replace(/^запиши(?:те)?[\s,:]+/i, '');
  const { text } = readPrivacy(said, calledIn(heard));
  return isReference(text) ? keep(service, heard, said) : null;
}
