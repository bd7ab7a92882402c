/*
 * Completes tasks that wait for an adult's check when a message approves them. The open tasks are
 * narrowed to those with a requested check, then by the people named, then by title words. One
 * title match is applied at once; otherwise the result is a question or a short answer. Null lets
 * the next rule in `change` try the message.
 */
import { wholeWords, wordsOf } from '@/contracts/rules/phrase/language/words';
import type { Service } from '../../store/service';
import { type Heard, peopleIn, whenIn, withoutNames } from '../words/heard';
import { type Reply, sayText } from '../words/reply';
import { hasWord } from '../words/sameWord';
import { stillOpen } from './candidates';
import { applyAtOnce, askAbout, offerOf } from './offers';

const ACCEPTS = wholeWords(
  'принимаю|принято|принимаем|засчитываю|засчитай|засчитано|зачтено|зачет',
);
/**
 * «Принимаю, если чисто» sets a condition, so it must not complete anything.
 */
const REFUSES = wholeWords('не|если|когда');

/**
 * «Комнату у Лёвы посмотрела, чисто, принимаю»: accepts a task that a child has reported as done.
 */
export function accept(service: Service, heard: Heard): Reply | null {
  const { norm, me } = heard;
  if (!ACCEPTS.test(norm) || REFUSES.test(norm) || norm.endsWith('?')) return null;
  const waiting = stillOpen(service, heard, ['TASK']).filter(
    ({ eventId }) => service.store.events.get(eventId)?.checkRequestedAt,
  );
  if (waiting.length === 0) return null;
  if (me.profile.role === 'CHILD') {
    return sayText(heard.messageId, 'Проверяет и засчитывает взрослый.');
  }

  const people = peopleIn(heard);
  // The names have already chosen the participants above, so only the other words are compared
  // with titles.
  const words = wordsOf(withoutNames(norm, people, heard)).filter((word) => word.length > 2);
  const theirs = waiting.filter(
    ({ participantIds }) =>
      people.length === 0 || people.some(({ id }) => participantIds.includes(id)),
  );
  const named = theirs.filter(({ title }) => words.some((word) => hasWord(title, word)));
  // «Принимаю гостей в субботу» is about something else.
  if (named.length === 0 && whenIn(norm, heard)) return null;
  const found = named.length > 0 ? named : theirs;
  const offer = offerOf(heard, { operation: 'COMPLETE' }, { found, isExact: true, isAll: false });
  if (!offer) return sayText(heard.messageId, 'Такого дела на проверке нет.');
  // A lone waiting task is still asked about unless a title word names it.
  return named.length === 1 ? applyAtOnce(service, heard, offer) : askAbout(offer);
}
