/*
 * Turns a request to add people into an offer to update the participants of one open event. It
 * returns null unless everyone named is recognised and exactly one event, or one series, is
 * clearly meant, so that the phrase can be read in another way.
 */
import { joinAnd } from '@/contracts/rules/joinAnd';
import { wordsOf } from '@/contracts/rules/phrase/language/words';
import type { Service } from '../../store/service';
import { type Heard, peopleIn } from '../words/heard';
import { type Reply, sayText } from '../words/reply';
import { oneOfEachSeries, stillOpen } from './candidates';
import { meantRecords } from './meantRecords';
import { askAbout, changeTo, offerForOne } from './offers';

const JOIN = /^(?:добавь|впиши|включи)(?:те)? (?:еще |и |также )?(.+?) (?:на|во?|ко?) (.+)$/;

/** «Добавь папу на утренник», «добавь меня»: adds a participant to an existing event. */
export function join(service: Service, heard: Heard): Reply | null {
  const [, whom = '', what = ''] = JOIN.exec(heard.norm) ?? [];
  const peopleOf = (word: string) =>
    word === 'меня' ? [heard.me] : peopleIn({ ...heard, norm: word });
  const called = wordsOf(whom)
    .filter((word) => word !== 'и')
    .map(peopleOf);
  // One unknown word is enough to give up: in «добавь папу и молоко на утренник», «молоко» yields
  // no people, and папа isn't added alone.
  if (called.length === 0 || called.some((people) => people.length === 0)) return null;
  const meant = meantRecords(what, stillOpen(service, heard, ['EVENT']), heard);
  const [one, another] = oneOfEachSeries(meant.found, heard);
  if (!one || another || !meant.isExact || !meant.isNamed) return null;

  const coming = called.flat().map(({ id }) => id);
  const ids = [...one.participantIds, ...coming];
  // Filtering the family by id keeps those who already take part and lists nobody twice.
  const changes = changeTo(heard.family.filter(({ id }) => ids.includes(id)));
  if (coming.every((id) => one.participantIds.includes(id))) {
    const names = joinAnd(changes.participantNames);
    return sayText(heard.messageId, `Участники «${one.title}» и так: ${names}.`);
  }
  const offer = offerForOne(heard, { operation: 'UPDATE', changes }, one);
  return offer && askAbout(offer);
}
