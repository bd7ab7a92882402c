import { anyOf, firstMatch } from './words';

/** The words up to what is told: «сказать в саду, », «узнать, » */
const upTo = (verbs: string, told: string) =>
  new RegExp(
    `(?<![а-я])${anyOf(verbs.split(' '))}(?![а-я]).*?\\s(?=(?:${told}|[а-я]+\\sли)(?![а-я]))`,
  );
const ORDERS = [
  upTo(
    'сказать скажи написать напиши позвонить предупредить предупреди сообщить сообщи ответить',
    'что|чтобы?',
  ),
  upTo(
    'спросить спроси узнать узнай уточнить уточни выяснить выясни проверить проверь решить',
    'что|как|когда|где|куда|кто|почему|сколько|какой|какая|какое|какие|можно',
  ),
];
const TOLD = /^.*?(?=[.,;!]|\sдо\s|$)/;

/**
 * Hides what is to be told or asked: Лёва has nothing to do with «проверить, сделал ли Лёва уроки».
 * If it matches `kept`, it stays.
 */
export function withoutTold(norm: string, kept?: RegExp): string {
  const order = firstMatch(ORDERS, norm);
  if (!order) return norm;
  const at = order.index + order[0].length;
  const [told = ''] = TOLD.exec(norm.slice(at)) ?? [];
  if (kept?.test(told)) return norm;
  return norm.slice(0, at) + '_'.repeat(told.length) + norm.slice(at + told.length);
}
