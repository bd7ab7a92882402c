import type { CalendarEntry } from '@/contracts/calendar';
import { nameKey } from '@/contracts/rules/nameKey';
import { type Called, peopleIn } from '@/contracts/rules/phrase/people/people';

export type ChoreTemplate = { title: string; stars: number };

/** Suggestions for a family that has rewarded few chores so far. */
export const STARTER_CHORES: readonly ChoreTemplate[] = [
  { title: 'Убрать комнату', stars: 2 },
  { title: 'Сделать уроки', stars: 2 },
  { title: 'Вынести мусор', stars: 1 },
  { title: 'Почистить зубы', stars: 1 },
];

const MAX_TEMPLATES = 4;

/** Chores to suggest for a child: those that the family rewards most often, then the starters. */
export function choreTemplates(
  tasks: readonly CalendarEntry[],
  childId: string,
  family: readonly Called[],
): ChoreTemplate[] {
  // «Лизе полить цветы» isn't for Лёва.
  const isForOther = (title: string) => {
    const { doing } = peopleIn(title, family);
    return doing.length > 0 && !doing.includes(childId);
  };
  const open = new Set(
    tasks
      .filter(({ completedAt, participantIds }) => !completedAt && participantIds.includes(childId))
      .map(({ title }) => nameKey(title)),
  );

  const rewarded = new Map<string, { template: ChoreTemplate; count: number; latest: number }>();
  for (const { title, rewardStars: stars, createdAt } of tasks) {
    if (!stars) continue;
    const created = Date.parse(createdAt);
    const known = rewarded.get(nameKey(title));
    // The newest task has the current number of stars.
    const isNewest = !known || created > known.latest;
    rewarded.set(nameKey(title), {
      template: isNewest ? { title: title.trim(), stars } : known.template,
      count: (known?.count ?? 0) + 1,
      latest: isNewest ? created : known.latest,
    });
  }

  const habits = [...rewarded]
    .filter(([key, { template }]) => !open.has(key) && !isForOther(template.title))
    .map(([, chore]) => chore)
    .sort((a, b) => b.count - a.count || b.latest - a.latest)
    .map(({ template }) => template);
  const starters = STARTER_CHORES.filter(
    ({ title }) => !open.has(nameKey(title)) && !rewarded.has(nameKey(title)),
  );
  return [...habits, ...starters].slice(0, MAX_TEMPLATES);
}
