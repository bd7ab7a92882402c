import { wholeWords, wordsOf } from '@/contracts/rules/phrase/language/words';
import type { Service } from '../../store/service';
import { type Heard, peopleIn, whenIn, withoutNames } from '../words/heard';
import { type Reply, sayText } from '../words/reply';
import { hasWord } from '../words/sameWord';
import { type OpenRecord, stillOpen } from './candidates';
import { applyAtOnce, askAbout, offerOf } from './offers';

const ACCEPTS = wholeWords(
  'принимаю|принято|принимаем|засчитываю|засчитай|засчитано|зачтено|зачет',
);
const REFUSES = wholeWords('не|если|когда');
/** Words about checked work that don't tell which task it is. */
const JUDGES = wholeWords(
  'я|все|посмотрел[аи]?|проверил[аи]?|видел[аи]?|глянул[аи]?|чисто|хорошо|отлично|молодец|умница|супер|норм|' +
    'нормально|ок|да|ну|там|теперь|работу|за',
  'g',
);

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
  const things = wordsOf(
    withoutNames(norm, people, heard).replace(ACCEPTS, ' ').replace(JUDGES, ' '),
  ).filter((word) => word.length > 2);
  const isTheirs = ({ participantIds }: OpenRecord) =>
    people.length === 0 || people.some(({ id }) => participantIds.includes(id));
  const isNamed = ({ title }: OpenRecord) =>
    things.length === 0 || things.some((word) => hasWord(title, word));
  const found = waiting.filter((one) => isTheirs(one) && isNamed(one));
  const offer = offerOf(heard, { operation: 'COMPLETE' }, { found, isExact: true, isAll: false });
  // «Принимаю гостей в субботу» is about something else.
  if (!offer) {
    return whenIn(norm, heard) ? null : sayText(heard.messageId, 'Такого дела на проверке нет.');
  }
  return found.length === 1 && things.length > 0
    ? applyAtOnce(service, heard, offer)
    : askAbout(offer);
}
