import { joinAnd } from '@/contracts/rules/joinAnd';
import { wordsOf } from '@/contracts/rules/phrase/language/words';
import type { Service } from '../../store/service';
import { type Heard, peopleIn } from '../words/heard';
import { type Reply, sayText } from '../words/reply';
import { oneOfEachSeries, stillOpen } from './candidates';
import { meantRecords } from './meantRecords';
import { askAbout, offerOf } from './offers';

const JOIN = /^(?:добавь|впиши|включи)(?:те)? (?:еще |и |также )?(.+?) (?:на|во?|ко?) (.+)$/;

/** «Добавь папу на утренник», «добавь меня»: adds a participant to an existing event. */
export function join(service: Service, heard: Heard): Reply | null {
  const [, whom = '', what = ''] = JOIN.exec(heard.norm) ?? [];
  const peopleOf = (word: string) =>
    word === 'меня' ? [heard.me] : peopleIn({ ...heard, norm: word });
  const called = wordsOf(whom)
    .filter((word) => word !== 'и')
    .map(peopleOf);
  if (called.length === 0 || called.some((people) => people.length === 0)) return null;
  const meant = meantRecords(what, stillOpen(service, heard, ['EVENT']), heard);
  const [one, another] = oneOfEachSeries(meant.found, heard);
  if (!one || another || !meant.isExact || !meant.isNamed) return null;

  const isThere = (id: string) => one.participantIds.includes(id);
  const coming = called
    .flat()
    .map(({ id }) => id)
    .filter((id) => !isThere(id));
  const people = heard.family.filter(({ id }) => isThere(id) || coming.includes(id));
  const names = people.map(({ profile }) => profile.displayName);
  if (coming.length === 0) {
    return sayText(heard.messageId, `Участники «${one.title}» и так: ${joinAnd(names)}.`);
  }
  const changes = { participantIds: people.map(({ id }) => id), participantNames: names };
  const only = { ...meant, found: [one], isAll: false };
  const offer = offerOf(heard, { operation: 'UPDATE', changes }, only);
  return offer && askAbout(offer);
}
