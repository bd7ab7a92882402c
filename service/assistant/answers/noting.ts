import { MAX_EVENT_FIELD_LENGTH, MAX_NOTE_LENGTH } from '@/contracts/constants';
import { readPrivacy } from '@/contracts/rules/phrase/secret/onlyForMe';
import { isNumberToKeep, isReference } from '@/contracts/rules/phrase/toRemember';
import { addNote } from '../../lists/notes';
import type { Service } from '../../store/service';
import { calledIn, type Heard, whenIn } from '../words/heard';
import { notice, type Reply, sayText } from '../words/reply';

const NOTE =
  /^(?:(?:сохрани|сделай|создай|оставь)(?:те)?\s+)?(личн(?:ая|ую) |секретн(?:ая|ую) )?заметк[ау][\s:,—-]+(.+)$/is;
const INTO_NOTES = /^(?:запиши|добавь|внеси|сохрани)(?:те)?\s+в\s+заметк[иу][\s:,—-]+(.+)$/is;
/** «Запиши заметку» becomes a card like any other «запиши», if its text fits in a card's title. */
const FOR_CARD = /^(?:запиши|добавь|внеси)(?:те)?\s+(?=заметк)/i;
const fitsCard = (text: string) => text.length <= MAX_EVENT_FIELD_LENGTH && !text.includes('\n');

function keep(service: Service, heard: Heard, said: string): Reply {
  const { text, isPrivate } = readPrivacy(said, calledIn(heard));
  if (text.length > MAX_NOTE_LENGTH) {
    const tooLong = `В заметку помещается ${MAX_NOTE_LENGTH} символов — раздели её на несколько.`;
    return sayText(heard.messageId, tooLong);
  }
  // «Заметка: секрет» has no other text, and an empty note would break the list.
  const { id } = addNote(service, heard.me, text || said, isPrivate ? 'PRIVATE' : undefined);
  return notice(heard, { reason: 'note_stored' }, { notes: [id] });
}

/** «заметка: …» is always a note, whatever its text asks for. */
export function note(service: Service, heard: Heard): Reply | null {
  const [, noted] = INTO_NOTES.exec(heard.text + heard.rest) ?? [];
  if (noted) return keep(service, heard, noted);
  const asked = heard.text.replace(FOR_CARD, '');
  const [, own, said] = NOTE.exec(asked + heard.rest) ?? [];
  if (!said || (asked !== heard.text && fitsCard(said))) return null;
  return keep(service, heard, own ? `${said}, только для меня` : said);
}

/** «код домофона — 7314», «тел. мастера 8 916 123-45-67» */
export function noteReference(service: Service, heard: Heard): Reply | null {
  const said = heard.text.replace(/^запиши(?:те)?[\s,:]+/i, '');
  const { text } = readPrivacy(said, calledIn(heard));
  const isNumber = isNumberToKeep(text) && !whenIn(said, heard);
  return isReference(text) || isNumber ? keep(service, heard, said + heard.rest) : null;
}
