/*
 * Checks, through the demo family's endpoints, which notes are left out once there are more than
 * the list may hold.
 */
import { NOTES_LIST_LIMIT } from '@/contracts/constants';
import { demoOn, MONDAY } from '../testing/demoOn';

const demo = demoOn(MONDAY);
const NOTES = '/calendar/families/demo-family/notes';

test('a long list leaves out the oldest notes, but no pinned one', async () => {
  const { anna } = demo;
  const list = async (): Promise<{ id: string; text: string }[]> =>
    (await anna.call(`GET ${NOTES}`)).notes;
  // The demo's own notes would count towards the limit.
  for (const { id } of await list()) await anna.call(`DELETE ${NOTES}/${id}`);
  for (let n = 1; n <= NOTES_LIST_LIMIT; n++) await anna.call(`POST ${NOTES}`, { text: `№ ${n}` });
  const [oldest] = await list();
  await anna.call(`PATCH ${NOTES}/${oldest?.id}`, { pinned: true });
  await anna.call(`POST ${NOTES}`, { text: 'Новая' });

  const texts = (await list()).map(({ text }) => text);
  expect(texts).toHaveLength(NOTES_LIST_LIMIT);
  // With one note too many, the pinned № 1 stays and № 2, the oldest loose one, goes.
  expect([texts[0], texts[1], texts.at(-1)]).toEqual(['№ 1', '№ 3', 'Новая']);
});
