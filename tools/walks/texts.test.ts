import { hideActionToast } from '@/data/stores/actionToast';
import { lossyLine } from '@/data/testing/lossyLine';
import { openPhone } from '@/data/testing/openPhone';
import { random } from '@/data/testing/random';
import { FIELDS, type Field, type Place } from './fields';

const screen = vi.hoisted(() => ({ close: () => {} }));
vi.mock('@/data/analytics/product');
vi.mock('@/data/session/SessionProvider');
vi.mock('@/ui/primitives/haptics', () => ({ haptics: { success() {}, warning() {} } }));
vi.mock('@/ui/screen/goBackOr', () => ({ goBackOr: () => screen.close() }));
vi.mock('@/ui/screen/openTab', () => ({ openTab() {} }));
vi.mock('@/ui/screen/useInFront', async () => {
  const { useStillOpen } = await import('@/ui/sheet/useStillOpen');
  return { useInFront: () => useStillOpen(true) };
});
vi.mock('@/ui/spoken/sayOnArrival', () => ({ sayOnArrival() {} }));
vi.mock('expo-router', () => ({ router: { push() {} } }));
vi.mock('react-native', () => ({
  AppState: { addEventListener: () => ({ remove() {} }) },
  Keyboard: { dismiss() {} },
}));

const WALKS = Number(process.env.WALKS ?? 15);
const SEEDS = Array.from({ length: WALKS }, (_, index) => index + 1);

type Item = { id: string } & Record<string, unknown>;

/**
 * Anna types into a field, saves, leaves and returns in any order, on a bad connection, while her
 * husband adds to the same text. At last the connection is good, and she saves what she finds in the
 * field. Returns all steps, the words that are missing, and those that others have seen although she
 * typed them under «Только я».
 */
async function walk({ list, one, key, useList, use }: Place, seed: number) {
  const phone = await openPhone();
  onTestFinished(phone.close);
  const stored = async () => Object.values(await phone.talk.call(`GET ${list}`))[0] as Item[];
  const [{ id } = { id: '' }] = await stored();
  const rewrite = (text: string) => phone.talk.call(`PATCH ${one}/${id}`, { [key]: text });
  await rewrite('Дача');

  const { pick } = random(seed);
  // A title is a single line. Whoever changes it last wins, and so does the last request.
  const isTitle = key === 'title';
  const line = lossyLine(random(seed), { overtakes: !isTitle });
  const listed = phone.open<ReturnType<typeof useList>>(useList);
  await line.pass(5);

  const typed: string[] = [];
  const secrets = new Set<string>();
  const exposed: string[] = [];
  const wordsOf = (items: Item[]) => items.flatMap((item) => `${item[key]}`.split(/\s/));
  const withNewWord = (text: string, whose: string) => {
    const word = `${whose}${typed.length}`;
    typed.push(word);
    return pick([
      [text, word],
      [word, text],
    ]).join(isTitle ? ' ' : '\n');
  };

  type Open = { now: Field; leave: () => void };
  let open: Open | null = null;
  screen.close = () => {
    open?.leave();
    open = null;
  };

  const steps = {
    async opens() {
      const record = listed.now.data?.find((item) => item.id === id);
      if (!open) {
        // A late response closes only the screen from which it was asked for.
        const opened: Open = phone.open(() =>
          use(record as never, () => open === opened && screen.close()),
        );
        open = opened;
      }
      await line.pass(2);
    },
    async types() {
      if (!open || open.now.isLocked) return;
      const { text, type, isHidden } = open.now;
      type(withNewWord(text, 'её'));
      if (isHidden) secrets.add(`${typed.at(-1)}`);
      await line.pass(1);
    },
    async saves() {
      open?.now.save();
      await line.pass(1);
    },
    async 'hides it and types'() {
      open?.now.hide?.();
      await line.pass(1);
      await steps.types();
    },
    async leaves() {
      if (!open?.now.wouldDiscard) screen.close();
    },
    async waits() {
      await line.pass(pick([2, 10, 40]));
    },
    /** As after something else was created. */
    async refetches() {
      void listed.now.refetch();
      await line.pass(pick([1, 5]));
    },
    async 'is joined by him'() {
      const text = (await stored()).find((item) => item.id === id)?.[key];
      if (!isTitle) await rewrite(withNewWord(`${text}`, 'его'));
    },
  };
  const story: string[] = [];
  const take = async (step: keyof typeof steps) => {
    await steps[step]();
    story.push(`${step}: ${open?.now.text.replaceAll('\n', ' / ') ?? ''}`);
    if (secrets.size === 0) return;
    const seen = wordsOf((await stored()).filter(({ visibility }) => visibility === 'FAMILY'));
    exposed.push(...seen.filter((word) => secrets.has(word)));
  };
  const hiding = () => (open?.now.hide ? (['hides it and types'] as const) : []);

  for (let count = 0; count < 30; count += 1) {
    await take(
      open
        ? pick(['types', 'types', 'saves', 'saves', 'leaves', 'leaves', 'waits', ...hiding()])
        : pick(['opens', 'opens', 'waits', 'refetches', 'is joined by him']),
    );
  }
  await line.settle();
  // Each new note that wasn't saved waits for an editor of its own.
  for (let tries = 0; tries < 5; tries += 1) {
    for (const step of ['opens', 'saves', 'leaves'] as const) await take(step);
    await line.settle();
  }
  const words = wordsOf(await stored());
  return { story, missing: typed.filter((word) => !words.includes(word)), exposed };
}

describe.each(Object.entries(FIELDS))('a %s loses no word and no secret', (_name, place) => {
  test.each(SEEDS)('on walk %i', async (seed) => {
    hideActionToast();
    const { story, ...faults } = await walk(place, seed);
    expect(faults, story.join('\n')).toEqual({ missing: [], exposed: [] });
  });
});
