import { starsLabel } from '@/contracts/starWording';
import { type MarkedRecord, marksA11y } from './recordTraits';

type Words = string | null | undefined | false;

type Told = {
  title: string;
  /** «10:00», «до 11:00», «завтра в 18:30» */
  when?: Words | readonly Words[];
  /** What is wrong with the record, its location, the line below the title. */
  details?: Words | readonly Words[];
  people?: readonly { name: string }[];
  stars?: number | null;
  marks?: MarkedRecord;
};

/**
 * What screen readers say of a record in any list: «Стоматолог, 10:00, накладка, Лесная, 12, Лёва,
 * 3 звезды, повторяется». It labels the whole row, because the letters in the dots say nothing.
 * Words that appear twice, such as a location in the meta line, are said once.
 */
export function spokenRecord({ title, when, details, people = [], stars, marks }: Told): string {
  const lines = [title, when, details].flat().flatMap((words) => (words || '').split(' · '));
  const names = people.map(({ name }) => name);
  const said = new Set([...lines, ...names, stars ? starsLabel(stars) : '']);
  said.delete('');
  return [...said].join(', ') + (marks ? marksA11y(marks) : '');
}
