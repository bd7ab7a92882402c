/*
 * Splits the day's entries into timed and anytime ones and shows each group as a section, with one
 * shared rule for alerts.
 */
import type { ComponentProps } from 'react';
import { DaySection } from './DaySection';
import { dayFeedOf } from './dayFeedOf';

type Props = Omit<ComponentProps<typeof DaySection>, 'alertOf'> & {
  conflicts: ReadonlySet<string>;
  overdue: ReadonlySet<string>;
};

/** The rest of the day's records, below the focus card. */
export function DayFeed({ title, entries, conflicts, overdue, ...day }: Props) {
  const { timed, anytime } = dayFeedOf(entries, day.timeZone);
  const alertOf = (id: string) => {
    // A clash outranks lateness: an id in both sets is shown as «накладка».
    if (conflicts.has(id)) return 'накладка';
    return overdue.has(id) ? 'просрочено' : undefined;
  };
  return (
    <>
      <DaySection title={title} entries={timed} alertOf={alertOf} {...day} />
      <DaySection title="В ТЕЧЕНИЕ ДНЯ" entries={anytime} alertOf={alertOf} {...day} />
    </>
  );
}
