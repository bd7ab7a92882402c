/*
 * Fetches the demo family's lists once, repeats their records up to the wanted counts and returns
 * one long list for each section. The service itself isn't changed: the browser gets the long
 * answers through routes set before the page opens.
 */
import type { FamilyService } from '../../tests/familyService';
import { manyNotes } from '../../tests/lists/wall';
import { askAsAnna, FAMILY } from '../../tests/people';
import type { List } from './scrolling';

const SECTIONS = [
  { key: 'tasks', count: 1000, ready: 'Новая задача' },
  { key: 'purchases', count: 300, ready: 'Новая покупка' },
  { key: 'notes', count: 500, ready: 'Поиск по заметкам' },
];

/** The Lists tab with the demo family's records repeated, since the service has fewer. */
export async function longLists(appUrl: string, service: FamilyService): Promise<List[]> {
  const token = await service.client.signIn();
  const ask = await askAsAnna(service);
  const answers = new Map<string, object>();
  for (const { key, count } of SECTIONS) {
    const all: { completedAt?: string | null }[] = (await ask(`GET /${key}`))[key];
    // Finished tasks are collapsed.
    const few = all.filter(({ completedAt }) => !completedAt);
    // With three records, entry 3 is the first one again, but with the id `3`. Ids must differ, or
    // React would mix up the rows.
    const many = Array.from({ length: count }, (_, at) => ({
      ...few[at % few.length],
      id: `${at}`,
    }));
    // The demo family's two notes would only give short cards.
    answers.set(key, { [key]: key === 'notes' ? manyNotes(count) : many });
  }

  return SECTIONS.map(({ key, count, ready }) => ({
    name: `${count.toLocaleString('en')} ${key}`,
    async open(page) {
      await page.addInitScript((kept) => localStorage.setItem('tamiro.session-token', kept), token);
      // Every list gets its long answer, not only the one on the open tab, so the app never mixes
      // them with the short ones.
      for (const [list, json] of answers) {
        await page.route(`**${FAMILY}/${list}`, (route) => route.fulfill({ json }));
      }
      await page.goto(`${appUrl}/lists?tab=${key}`);
      return page.getByLabel(ready);
    },
  }));
}
