/*
 * Follows a queue through two quick disappearances and checks that rows hold their places until
 * things calm down. The query cache plays the service, and answered rows are shown in brackets.
 */
import { QueryClient, skipToken, useQuery } from '@tanstack/react-query';
import { openScreen } from '@/data/testing/openScreen';
import { useStandingQueue } from './useStandingQueue';

test('an answered question keeps its place for a moment, so that the others do not jump', async () => {
  const client = new QueryClient();
  const show = (queue: string[]) => client.setQueryData(['queue'], queue);
  const screen = openScreen(client, () => {
    // `skipToken` keeps the query from fetching, so the data changes only through `show`.
    const { data = [] } = useQuery<string[]>({ queryKey: ['queue'], queryFn: skipToken });
    return useStandingQueue(data, (id) => id);
  });
  const rows = () => screen.now.map(({ item, place }) => (place.isAnswered ? `(${item})` : item));
  const see = (expected: string[]) => vi.waitFor(() => expect(rows()).toEqual(expected));

  show(['tidy', 'dishes', 'ice cream']);
  await see(['tidy', 'dishes', 'ice cream']);
  // The new question stays out of sight while a gone row is held, since adding it would change the
  // list under the finger.
  show(['dishes', 'ice cream', 'cinema']);
  await see(['(tidy)', 'dishes', 'ice cream']);
  // A second loss restarts the 800 ms pause, so both gone rows leave together.
  show(['ice cream', 'cinema']);
  await see(['(tidy)', '(dishes)', 'ice cream']);
  // The pause fits within the default one second of `waitFor`.
  await see(['ice cream', 'cinema']);
  expect(screen.now.map(({ place }) => place.at)).toEqual([0, 1]);
});
