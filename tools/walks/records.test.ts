/*
 * Drives the input line through random steps on a lossy connection and checks that the stored
 * records agree with what was sent. `walk` takes thirty rounds of steps drawn from a seed and
 * notes each submission in `sent`, while `settled` keeps what was already stored whenever a new
 * phrase is begun. In the end the line is reopened, left-over text is submitted and the connection
 * settles before both notes are compared with the server. Submissions that the user was told had
 * failed are not checked.
 */
import type { CalendarEntry } from '@/contracts/calendar';
import type { Purchase } from '@/contracts/lists';
import { getZonedParts, MS_PER_DAY } from '@/contracts/rules/zonedTime';
import { showActionToast } from '@/data/stores/actionToast';
import { dropOtherDrafts } from '@/data/stores/drafts';
import { lossyLine } from '@/data/testing/lossyLine';
import { openPhone } from '@/data/testing/openPhone';
import { random } from '@/data/testing/random';
import { useLine } from '@/features/capture/composer/useLine';
import { dayKey, type WallDate, wallOfInstant } from '@/time/wallDate';

vi.mock('@/data/analytics/product');
vi.mock('@/data/analytics/usage');
vi.mock('@/data/session/SessionProvider');
vi.mock('@/data/stores/actionToast', { spy: true });
vi.mock('@/ui/primitives/haptics', () => ({ haptics: { success() {}, warning() {} } }));
vi.mock('@/ui/screen/useInFront', () => ({ useInFront: () => ({ current: true }) }));
vi.mock('react-native', () => ({ Keyboard: { dismiss() {} } }));

const WALKS = Number(process.env.WALKS ?? 40);
const SEEDS = Array.from({ length: WALKS }, (_, index) => index + 1);

const PHRASES = [
  'психолог завтра в 10',
  'гитара завтра в 10',
  'гитара послезавтра в 10',
  'лепка по средам в 10',
  'позвонить юристу завтра в 10',
  'заказать цветы',
  'заказать цветы маме',
  'купить удочку',
  'купить торт',
  'купить свечи на торт и духи',
];
const SECRET = ', Косте не говори';
const MONDAY = '2025-03-03T06:00:00.000Z';
const { timeZone } = Intl.DateTimeFormat().resolvedOptions();

type Stored = CalendarEntry & Purchase;

/** «Гитара · 2025-03-04», «Удочку» */
const named = (title: string, day: WallDate | null) => (day ? `${title} · ${dayKey(day)}` : title);
const nameOf = ({ title, startsAt }: Stored) =>
  named(title, startsAt ? wallOfInstant(startsAt, { timeZone }) : null);

/**
 * Gives `undefined` without a start, which equals the `draft.time?.hour` of a record with no time,
 * so the two can be compared with `===`.
 */
const hourOf = (startsAt?: string | null) =>
  startsAt ? getZonedParts(startsAt, timeZone).hour : undefined;

/** The record that she is writing, as she has last sent it. */
type Sent = {
  names: string[];
  hour: number | undefined;
  isSecret: boolean;
  /**
   * Hours sent so far under the same names. After 10 was changed to 14 it holds both, so two
   * stored records are accepted, though one must be at 14.
   */
  hours: Set<number | undefined>;
  hasFailed: boolean;
};

/**
 * Anna adds records from the input line, closes it, opens it again, hides them, changes the hour or
 * writes the next one, in any order and on a bad connection. Returns all steps, and what is wrong in
 * the end.
 */
async function walk(seed: number) {
  const phone = await openPhone(MONDAY);
  onTestFinished(phone.close);
  const get = (path: string) => phone.talk.call(`GET /calendar/families/demo-family/${path}`);
  const stored = async () => {
    // From a day before the fixed Monday to thirty days after it, 2 March to 2 April. Of the three
    // lists, events alone are asked for by range.
    const [from, to] = [-1, 30].map((days) =>
      new Date(Date.parse(MONDAY) + days * MS_PER_DAY).toISOString(),
    );
    const lists = [
      await get(`events?from=${from}&to=${to}`),
      await get('tasks'),
      await get('purchases'),
    ];
    const records = lists.flatMap((list) => Object.values<Stored[]>(list)).flat();
    return new Map(records.map((one) => [one.id, one]));
  };
  const demo = await stored();

  // The steps and the connection get a generator each, so what the connection draws doesn't shift
  // the choice of steps.
  const { pick, isOneIn } = random(seed);
  // Purchases have no request keys: one that arrives after its secret can't be recognised.
  const line = lossyLine(random(seed), { overtakes: false });
  vi.setSystemTime(MONDAY);
  dropOtherDrafts('nobody');
  // The spy outlives a walk. Without clearing, messages of an earlier walk could excuse missing
  // records in this one.
  vi.mocked(showActionToast).mockClear();
  const toasts = () => vi.mocked(showActionToast).mock.calls.map(([{ text }]) => text);

  const phrases = [...PHRASES];
  const sent: Sent[] = [];
  /** What was stored when she began to write the next one. */
  const settled = new Map<string, Stored>();
  let isOpen = false;
  const openLine = () =>
    phone.open(() => {
      const onClose = () => {
        isOpen = false;
      };
      return useLine({ isClosing: false, onClose, onSent() {}, fly: (_slot, land) => land() });
    });
  // The cast keeps TypeScript from narrowing this to `null`, since the assignments happen inside
  // the steps.
  let composer = null as ReturnType<typeof openLine> | null;
  const typed = () => composer?.now.smart.get() ?? { text: '', draft: null };
  const write = (text: string) => composer?.now.line.type(text);

  const steps = {
    async opens() {
      composer = openLine();
      isOpen = true;
    },
    async leaves() {
      composer?.leave();
      composer = null;
    },
    async waits() {
      await line.pass(pick([2, 10, 40]));
    },
    async adds() {
      const { draft } = typed();
      if (!draft) return;
      const before = sent.at(-1);
      const names = draft.kind === 'purchase' ? draft.items : [named(draft.title, draft.day)];
      // The hour isn't in the names, so a changed hour replaces the last entry, while a changed
      // title or day adds one.
      const isSame = before?.names.join() === names.join();
      const hour = draft.time?.hour;
      const hours = new Set(isSame ? before?.hours : []).add(hour);
      if (isSame) sent.pop();
      sent.push({ names, hour, isSecret: draft.onlyMine === true, hours, hasFailed: false });
      composer?.now.line.submit();
    },
    async hides() {
      if (!typed().text.endsWith(SECRET)) write(typed().text + SECRET);
    },
    async locks() {
      composer?.now.smart.setOnlyMine(true);
    },
    async 'changes the hour'() {
      write(typed().text.replace(/в 1\d/, pick(['в 14', 'в 17'])));
    },
    async 'writes the next one'() {
      // Keeps the first version seen, the demo records included. They must still be there at the
      // end, under the same title and day.
      for (const [id, one] of await stored()) if (!settled.has(id)) settled.set(id, one);
      const phrase = pick(phrases);
      phrases.splice(phrases.indexOf(phrase), 1);
      if (isOneIn(2)) write('');
      write(phrase);
    },
    async 'writes it again'() {
      // The draft is read before the text is cleared, so a lock that isn't part of the words can
      // be set again.
      const { text, draft } = typed();
      // Once the first one is confirmed, the same words are another one.
      if (toasts().some((toast) => /^(Записано|В покупках)/.test(toast))) return;
      write('');
      write(text);
      if (draft?.onlyMine) composer?.now.smart.setOnlyMine(true);
    },
  };
  const story: string[] = [];
  const take = async (step: keyof typeof steps) => {
    await steps[step]();
    await line.pass(2);
    const { error } = composer?.now.line ?? {};
    const last = sent.at(-1);
    // An error shown now is put down to the latest submission. Sending the same names again starts
    // with `hasFailed` as false.
    if (error && last) last.hasFailed = true;
    story.push([`${step}: ${typed().text}`, error].filter(Boolean).join(' — '));
  };

  for (let count = 0; count < 30; count += 1) {
    if (composer && !isOpen) await take('leaves');
    if (!composer) await take(pick(['opens', 'waits']));
    else if (composer.now.line.isBusy) await take(pick(['leaves', 'waits']));
    else if (!typed().text) await take('writes the next one');
    else {
      // `opens` is taken out because the line is open already. The other eight and three more
      // `adds` give adding 4 chances in 11.
      const { opens: _, ...others } = steps;
      await take(
        pick(['adds', 'adds', 'adds', ...(Object.keys(others) as (keyof typeof others)[])]),
      );
    }
  }
  await take('leaves');
  await line.settle();
  await take('opens');
  // Text found in the reopened line is submitted once more, so that a record still in the field
  // isn't counted as lost.
  if (typed().text) await take('adds');
  await line.settle();

  const now = await stored();
  // A missing record falls back to itself in the first test, so `nameOf` never gets `undefined`,
  // and the second test catches it. A changed hour passes, as names hold just the day.
  const faults = [...settled.values()]
    .filter((one) => nameOf(now.get(one.id) ?? one) !== nameOf(one) || !now.has(one.id))
    .map((one) => `${nameOf(one)} has gone`);
  for (const { names, hour, isSecret, hours, hasFailed } of sent) {
    for (const name of names) {
      // If she has read that it wasn't saved, it is up to her.
      const [title] = name.split(' · ');
      const isTold = (text: string) =>
        text.includes(`Не записано: «${title}»`) || text.startsWith('Не всё');
      if (hasFailed || toasts().some(isTold)) continue;
      // `found` counts records at whatever hour, to find doubles, while `wanted` must have the
      // hour that was sent last.
      const found = [...now.values()].filter((one) => !demo.has(one.id) && nameOf(one) === name);
      const wanted = found.filter(({ startsAt }) => hourOf(startsAt) === hour);
      if (wanted.length === 0) faults.push(`${name} is missing`);
      if (found.length > hours.size) faults.push(`${name} is there twice`);
      if (wanted.some(({ visibility }) => (visibility === 'PRIVATE') !== isSecret)) {
        faults.push(`${name} is ${isSecret ? 'visible' : 'hidden'}`);
      }
    }
  }
  return { story, faults };
}

test.each(SEEDS)(
  'no record is lost, twice there or shown to the wrong people on walk %i',
  async (seed) => {
    const { story, faults } = await walk(seed);
    expect(faults, story.join('\n')).toEqual([]);
  },
);
