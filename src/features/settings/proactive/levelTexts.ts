/*
 * Gives each proactive level its name, a short and a longer description, and an icon.
 */
import type { ProactiveLevel } from '@/contracts/proactiveLevels';
import type { GlyphName } from '@/design/icons';

type LevelTexts = { label: string; short: string; sub: string; icon: GlyphName };

/**
 * The `Record` type demands an entry for each level, so a new level doesn't compile until its
 * texts are added here.
 */
export const PROACTIVE_LEVEL_TEXTS: Record<ProactiveLevel, LevelTexts> = {
  quiet: {
    label: 'Тихо',
    short: 'Только когда тебе поручили',
    sub: 'Пишу только когда тебе что-то поручили. Напоминания приходят как обычно',
    icon: 'moon',
  },
  normal: {
    label: 'Обычно',
    short: 'Сводки и правки семьи',
    sub: 'План утром и вечером и когда семья меняет твои записи',
    icon: 'bell',
  },
  caring: {
    label: 'Заботливо',
    short: 'Ещё накладки с\u00A0твоими записями',
    sub: 'Всё из «Обычно» и ещё накладки с твоими записями',
    icon: 'family',
  },
};
