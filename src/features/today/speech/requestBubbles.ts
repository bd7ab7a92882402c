/*
 * Turns requests that wait for an adult's answer into speech bubbles: a finished task, a wished
 * prize, someone joining, a change to the adult's own membership. The builders are pure functions
 * and send nothing. The answer travels as data: the main button's `target` and the `secondary` one
 * carry the same kind and id, and differ in a single boolean (`done`, `grant`, `approve` or
 * `accept`). A key is a prefix plus the request's id, so equal ids of different kinds don't clash,
 * and `useReadOut` can tell by the key whether a bubble was already announced.
 */
import type { CalendarEntry } from '@/contracts/calendar';
import type { ChildJoinRequest } from '@/contracts/childJoin';
import type { MemberChangeRequest } from '@/contracts/family';
import type { PrizeRequest } from '@/contracts/rewards';
import { checkQuestionText, starsLabel } from '@/contracts/starWording';
import type { Bubble, BubbleTag } from './bubble';
import { clipName } from './limits';

// Requests from others to an adult. Names are null for unknown members.

const REQUEST: BubbleTag = { label: 'ПРОСЬБА', tone: 'accent' };
/**
 * `as const` keeps `'family'` a literal type, which a plain object would widen to string.
 */
const TO_FAMILY = { target: { kind: 'family' }, a11yHint: 'Открыть «Семью»' } as const;

/**
 * Only null gets the fallback, which isn't clipped: null gives «Ребёнок» in a prize request.
 */
const nameOr = (unknown: string, name: string | null) => (name === null ? unknown : clipName(name));

/** «Маша: «Полить цветы» — готово. Засчитать 3 звезды?» */
export const checkBubble = (
  { id, title, rewardStars }: Pick<CalendarEntry, 'id' | 'title' | 'rewardStars'>,
  childName: string | null,
  day: string | null = null,
): Bubble => ({
  key: `check:${id}`,
  text: checkQuestionText(childName && clipName(childName), title, rewardStars ?? null, day),
  cta: 'Засчитать',
  target: { kind: 'task-check', id, done: true },
  tag: { label: 'НА ПРОВЕРКЕ', tone: 'accent' },
  textTarget: { target: { kind: 'event', id }, a11yHint: `Открыть «${title}»` },
  secondary: {
    label: 'Вернуть',
    target: { kind: 'task-check', id, done: false },
    compact: true,
  },
});

/** «Лёва просит «Кино» за 15 звёзд. Выдать?» */
export const prizeRequestBubble = (
  { id, prizeTitle, price }: Pick<PrizeRequest, 'id' | 'prizeTitle' | 'price'>,
  childName: string | null,
): Bubble => ({
  key: `prize-request:${id}`,
  text: `${nameOr('Ребёнок', childName)} просит «${prizeTitle}» за ${starsLabel(price, 'accusative')}. Выдать?`,
  cta: 'Выдать',
  target: { kind: 'prize-decide', requestId: id, grant: true },
  tag: REQUEST,
  textTarget: TO_FAMILY,
  secondary: {
    label: 'Не сейчас',
    target: { kind: 'prize-decide', requestId: id, grant: false },
    compact: true,
  },
});

/**
 * The order of the checks matters: `known` wins over `grownUp`. With both true the wish is «просит
 * вход с нового устройства» and the button says «Пустить».
 */
const joinWish = ({ known, grownUp }: ChildJoinRequest) => {
  if (known) return { wish: 'просит вход с нового устройства. Пустить?', yes: 'Пустить' };
  if (grownUp) {
    return { wish: 'просится в семью и говорит, что уже есть 18. Впустить?', yes: 'Впустить' };
  }
  return { wish: 'просится в семью как ребёнок. Даёшь согласие?', yes: 'Даю согласие' };
};

/** A request to join: by a new child, a known child with a new phone, or an adult after all. */
export function childJoinBubble(request: ChildJoinRequest): Bubble {
  const { id, known, grownUp, displayName } = request;
  const { wish, yes } = joinWish(request);
  // Both buttons share these fields, so a refusal describes the same request as a consent. `name`
  // stays whole here, while the bubble's text shows it clipped.
  const answer = {
    kind: 'child-join',
    requestId: id,
    asKnown: known,
    grownUp,
    name: displayName,
  } as const;
  return {
    key: `child-join:${id}`,
    text: `${clipName(displayName)} ${wish}`,
    cta: yes,
    target: { ...answer, approve: true },
    tag: REQUEST,
    textTarget: TO_FAMILY,
    secondary: { label: 'Нет', target: { ...answer, approve: false }, compact: true },
  };
}

/** Another adult asks this one to leave the family, or to change their role to a child's. */
export function memberChangeBubble(
  { id, kind }: Pick<MemberChangeRequest, 'id' | 'kind'>,
  requesterName: string | null,
): Bubble {
  // Any kind other than `REMOVE` is worded as a change to a child's role, so a new kind needs its
  // own case here.
  const leaves = kind === 'REMOVE';
  const answer = { kind: 'member-change', requestId: id, leaves } as const;
  const wish = leaves ? 'убрать тебя из семьи' : 'сделать тебя в семье ребёнком';
  return {
    key: `member-change:${id}`,
    text: `${nameOr('Взрослый', requesterName)} просит ${wish}. Без твоего ответа ничего не изменится.`,
    cta: leaves ? 'Уйти из семьи' : 'Стать ребёнком',
    target: { ...answer, accept: true },
    tag: REQUEST,
    secondary: { label: 'Нет', target: { ...answer, accept: false }, compact: true },
  };
}
