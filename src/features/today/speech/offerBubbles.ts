/*
 * Builds the data of bubbles from prizes, phrases, notices, news and tips. Nothing is shown or
 * sent here: both answers only carry a target that says what a press should do. Titles and phrases
 * are put in «», because `fitTitles` shortens only what stands between these quotes.
 */
import { FAMILY_INVITE_MAX_USES } from '@/contracts/accountConstants';
import type { JoinedNotice, NewsItem } from '@/contracts/hints';
import type { Prize } from '@/contracts/rewards';
import type { GivenPhrase } from '@/data/firstPhrase/given';
import type { Tip } from '@/data/hints/rules';
import type { Bubble } from './bubble';

// Bubbles that can wait: an affordable prize, the onboarding's phrase, a new member, news, a tip.

/** «Хватает на «Кино»! Попросить?» */
export function prizeBubble({ id, title }: Pick<Prize, 'id' | 'title'>): Bubble {
  // Shared with the `dismiss` target: if the two keys differed, «Потом» wouldn't hide this bubble.
  const key = `prize:${id}`;
  return {
    key,
    text: `Хватает на «${title}»! Попросить?`,
    cta: 'Хочу',
    target: { kind: 'prize-ask', prizeId: id },
    tag: { label: 'КОПИЛКА', tone: 'accent' },
    secondary: { label: 'Потом', target: { kind: 'dismiss', key } },
  };
}

/** «Записал: «В среду собрание в школе».» */
export function firstPhraseBubble({ text, state }: Pick<GivenPhrase, 'text' | 'state'>): Bubble {
  // The state is part of the key, so a phrase that goes from `sent` to `asks` gets a new bubble,
  // even if the earlier one was dismissed.
  const key = `first-phrase:${state}`;
  // `as const` keeps `kind` a literal. As a plain string it wouldn't fit `BubbleTarget`.
  const later = { label: 'Потом', target: { kind: 'dismiss', key } } as const;
  const bubble = { key, target: { kind: 'first-phrase', open: true } } as const;
  switch (state) {
    case 'sent':
      return { ...bubble, text: `Скоро запишу: «${text}».`, cta: 'В чат', secondary: later };
    case 'asks':
      return {
        ...bubble,
        text: `«${text}» ждёт в чате: хочу кое-что уточнить.`,
        cta: 'Ответить',
        secondary: later,
      };
    case 'answered':
      return {
        ...bubble,
        text: `Пока не записал «${text}»: ответил в чате.`,
        cta: 'Открыть',
        secondary: later,
      };
    // Closing is an answer of its own here, with `open: false`. A `dismiss` would last only until
    // the screen unmounts.
    case 'filed':
      return {
        ...bubble,
        text: `Записал: «${text}».`,
        cta: 'Показать',
        secondary: {
          label: 'Понятно',
          target: { kind: 'first-phrase', open: false },
          compact: true,
        },
      };
  }
}

/** «Лена теперь в семье — по твоему приглашению.» */
export function joinedBubble(notice: JoinedNotice): Bubble {
  const { id, memberId, memberName, inviteExhausted } = notice;
  // Starts with a space because it follows the full stop of the first sentence.
  const used = inviteExhausted
    ? ` По ссылке вошли все ${FAMILY_INVITE_MAX_USES} — для следующих выпусти новую.`
    : '';
  return {
    key: `joined:${id}`,
    text: `${memberName} теперь в семье${invitedBy(notice)}.${used}`,
    cta: 'Кто это?',
    target: { kind: 'joined', id, memberId, open: true },
    tag: { label: 'СЕМЬЯ', tone: 'accent' },
    secondary: {
      label: 'Понятно',
      target: { kind: 'joined', id, memberId, open: false },
      compact: true,
    },
  };
}

/**
 * Goes in before the caller's full stop. The name therefore brings a full stop in front of it, but
 * none at its end: «Лена теперь в семье» + «. Кто пригласил: Анна» + «.»
 */
function invitedBy({ invitedByYou, invitedByName }: JoinedNotice) {
  if (invitedByYou) return ' — по твоему приглашению';
  return invitedByName === null ? '' : `. Кто пригласил: ${invitedByName}`;
}

/**
 * Both answers carry the item's id, and `open` tells reading it from closing it.
 */
export const newsBubble = ({ id, text, cta }: NewsItem): Bubble => ({
  key: `news:${id}`,
  text,
  cta,
  target: { kind: 'news', id, open: true },
  tag: { label: 'НОВОЕ', tone: 'accent' },
  secondary: { label: 'Понятно', target: { kind: 'news', id, open: false }, compact: true },
});

/**
 * `Record` demands an entry for each tip. Texts over 72 units would be cut by `fitSpeech`; the
 * longest here, `telegram`, has 66. The `voice` text quotes its own button, so the two have to
 * change together.
 */
const TIPS: Record<Tip, Pick<Bubble, 'text' | 'cta' | 'target'>> = {
  voice: {
    text: 'Нажми «Попробовать» и просто скажи — сам разложу по календарю.',
    cta: 'Попробовать',
    target: { kind: 'voice' },
  },
  telegram: {
    text: 'Перешли мне сообщение из чата в Telegram — сделаю из него событие.',
    cta: 'Подключить',
    target: { kind: 'telegram' },
  },
  family: {
    text: 'Позови семью — буду напоминать и им, а планы увидите вместе.',
    cta: 'Позвать',
    target: { kind: 'family' },
  },
};

/**
 * The cross snoozes this tip by name instead of dismissing the bubble's key.
 */
export const tipBubble = (tip: Tip): Bubble => ({
  key: `tip:${tip}`,
  ...TIPS[tip],
  tag: { label: 'СОВЕТ', tone: 'quiet' },
  secondary: { label: 'Не сейчас', target: { kind: 'tip-snooze', tip }, compact: true },
});
