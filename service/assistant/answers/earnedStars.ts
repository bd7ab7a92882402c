/*
 * Answers how many stars the children have, one line for each child meant. The question is matched
 * on what askedAgain returns, not on the raw message, and its wording goes into the reply's memo.
 */
import { starsLabel } from '@/contracts/starWording';
import { balanceOf } from '../../rewards/stars';
import type { Service } from '../../store/service';
import type { Heard } from '../words/heard';
import { type Reply, sayText } from '../words/reply';
import { askedAgain } from './askedAgain';
import { peopleAsked } from './questions';

/** Not «сколько звёзд до велосипеда» or «сколько звёзд за уроки» */
const ASKED =
  /^(?:а )?сколько (?:(?:у |мо)[а-я ]+ )?звезд(?:очек)?(?: (?:у [а-я ]+|есть|накопил[а-я]*))*[^а-я]*$/;

/** «Сколько у меня звёзд?», «сколько звёзд у детей» */
export function tellStars(service: Service, message: Heard): Reply | null {
  const heard = askedAgain(service, message);
  const { me, family, messageId, norm } = heard;
  if (!ASKED.test(norm)) return null;
  const children = family.filter(({ profile }) => profile.role === 'CHILD');
  // A child who names nobody gets their own balance. If nobody in `asked` is a child, as when a
  // parent asks without names, all children are listed.
  const asked = [...peopleAsked(heard), me].map(({ id }) => id);
  const meant = children.filter(({ id }) => asked.includes(id));
  const lines = (meant.length > 0 ? meant : children).map(({ id, profile }) => {
    const stars = starsLabel(balanceOf(service, id));
    return id === me.id ? `У тебя ${stars}.` : `${profile.displayName}: ${stars}.`;
  });
  if (lines.length === 0) return null;
  return { ...sayText(messageId, lines.join('\n')), memo: { asked: norm } };
}
