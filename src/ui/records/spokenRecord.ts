import { starsLabel } from '@/contracts/starWording';
import { type MarkedRecord, marksA11y } from './recordTraits';

type Words = string | null | undefined | false;

type Told = {
  title: string;
  /** «10:00», «до 11:00», «завтра в 18:30» */
  when?: Words | readonly Words[];
  /** What is wrong with it, its place, the quiet line under the title. */
  details?: Words | readonly Words[];
  people?: readonly { name: string }[];
  stars?: number | null;
  marks?: MarkedRecord;
};

/**
 * What a screen reader says of a record, wherever it is listed: «Стоматолог, 10:00, накладка, Лесная,
 * 12, Лёва, 3 звезды, повторяется». The label of its row: the letters in the dots say nothing. Words
 * that come in several places, such as a place that is also the quiet line, are said once.
 */
export function spokenRecord({ title, when, details, people = [], stars, marks }: Told): string {
  const lines = [title, when, details].flat().flatMap((words) => (words || '').split(' · '));
  const names = people.map(({ name }) => name);
  const said = new Set([...lines, ...names, stars ? starsLabel(stars) : '']);
  said.delete('');
  return [...said].join(', ') + (marks ? marksA11y(marks) : '');
}
