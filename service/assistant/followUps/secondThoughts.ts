import { isInfinitive } from '@/contracts/rules/phrase/language/title';
import { wordsOf } from '@/contracts/rules/phrase/language/words';
import type { Service } from '../../store/service';
import { stillOpen } from '../edits/candidates';
import { meantRecords } from '../edits/meantRecords';
import { clausesIn, type Heard, whenIn } from '../words/heard';

const HESITATION =
  '(?:хотя|ладно|ой|а|ну|нет|не|неа|стоп|стой|погоди|подожди|постой|блин|извини|прости|знаешь|слушай|' +
  'все-таки|все таки|лучше|пока|уже|мы|я)';
const DROPS =
  '(?:(?:не (?:надо|нужно|стоит|добавляй|записывай)|передумал[аи]?|отбой|стоп|отмена|забей)(?:те)?|' +
  '(?:нет|не то|ошибл(?:ся|ась)|перепутал[аи]?)(?=[^а-я\\d]*$)|' +
  // If a name follows, these are separate orders.
  '(?<!не )(?:забудь|убери|удали|отмени)(?:те)?(?=(?:\\s(?:его|ее|это|их|все))?$))';
const KEEPS =
  '(?:(?:не (?:удаляй|убирай|отменяй|трогай|переноси|меняй|отмечай|вычеркивай)|оставь|верни|восстанови)(?:те)?|' +
  // «Ой нет, не полила», «ой, не вынес»
  'не (?!понял|знал)[а-я]{3,}(?:л[аи]?|[её]с)(?=$)|пусть (?:останется|остается|будет|висит))';
/** Said with some hesitation: «нет, всё-таки идём», «стой, она нужна». */
const STILL_WANTED =
  '(?:идем|едем|пойдем|поедем|буд[еу]т|(?:все )?в силе|(?:он[аои]?\\s)?(?:еще\\s)?(?:нуж(?:ен|на|но|ны)|пригод(?:ит|ят)ся))';
const RETRACTION = new RegExp(
  `^(?:${HESITATION}\\s+)*(?:(${DROPS})|${KEEPS}|(?<=${HESITATION}[\\s,]+)${STILL_WANTED})(?![а-я])(?:\\s(?:его|ее|это|их|все|как было|обратно|назад|пожалуйста))*(.*)$`,
);
const ONLY_HESITATES = new RegExp(`^${HESITATION}(?:\\s+${HESITATION})*$`);
const HESITATES_FIRST = new RegExp(`^(${HESITATION}(?:\\s+${HESITATION})*),\\s+`);
/** «Не надо, давай в воскресенье» asks for something else. */
const GOES_ON =
  /^(?:давай|лучше|запиши|добавь|перенеси|напомни|отмени|поставь|купи|во?|на)(?![а-я])/;
/** «Ой, нет, послезавтра», but not «ой, нет, завтра заберу» */
const ANOTHER_DAY = /^(?:ой[^а-я]+)?нет[^а-я]+(?:сегодня|завтра|послезавтра)[^а-я]*$/;

/**
 * "kept": things should stay as they were, as in «Хотя не, оставь, пригодится». "dropped": the new
 * thing isn't wanted, as in «а нет, стоп, мы ж у бабушки, не надо». Null if the message names a
 * record or another day: then it is about that.
 */
export function secondThought(service: Service, heard: Heard): 'dropped' | 'kept' | null {
  if (ANOTHER_DAY.test(heard.norm)) return null;
  // In «стой, она нужна» the hesitation belongs to what follows, so the comma is removed.
  const norm = heard.norm.replace(HESITATES_FIRST, '$1 ');
  const clauses = clausesIn(norm);
  const at = clauses.findIndex((clause) => RETRACTION.test(clause));
  const [, drops, reason = ''] = RETRACTION.exec(clauses[at] ?? '') ?? [];
  if (at < 0 || heard.norm.endsWith('?')) return null;
  const others = clauses.filter((clause, index) => index !== at && !ONLY_HESITATES.test(clause));
  if (others.some((clause) => GOES_ON.test(clause))) return null;
  if (reason.trim() && namesAnother(service, heard, reason)) return null;
  return drops ? 'dropped' : 'kept';
}

function namesAnother(service: Service, heard: Heard, words: string): boolean {
  const open = stillOpen(service, heard, ['EVENT', 'TASK', 'PURCHASE', 'NOTE']);
  const isLong = wordsOf(words).length > 3 || wordsOf(words).some(isInfinitive);
  return (
    isLong || whenIn(words, heard) !== null || meantRecords(words, open, heard).found.length > 0
  );
}
