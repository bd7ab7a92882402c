/*
 * Assembles the HTTP application out of the endpoint groups and the steps that requests pass on
 * their way to them. Hono runs these in the order of registration, so the order in `createApp`
 * matters: first the checks of origin and host, then CORS, the developer's pages, the optional
 * test switches, the work that falls due with time, and finally the endpoints. Handlers report
 * expected failures by throwing a `Refusal`, which becomes a response in one place.
 */
import { Hono } from 'hono';
import { cors } from 'hono/cors';
import { MS_PER_MINUTE } from '@/contracts/rules/zonedTime';
import { accountEndpoints } from './account/account';
import { dataExportEndpoint } from './account/dataExport';
import { deviceEndpoints } from './account/devices';
import { documentPages } from './account/documents';
import { emailAddressEndpoints } from './account/emailAddress';
import { lettersPage } from './account/letters';
import { ownProfileEndpoints } from './account/ownProfile';
import { passwordEndpoints } from './account/password';
import { chatEndpoints } from './assistant/chat';
import { endpoints } from './endpoints';
import { childJoinEndpoints } from './family/childJoins';
import { familyEndpoints } from './family/family';
import { familyDeletionEndpoints, removeDueFamilies } from './family/familyDeletion';
import { joiningEndpoints } from './family/joining';
import { memoryEndpoints } from './family/memory';
import { notesEndpoints } from './lists/notes';
import { purchasesEndpoints } from './lists/purchases';
import { hintsEndpoints } from './messages/hints';
import { calendarEndpoints } from './records/calendar';
import { bringDueTurns } from './records/missedTurns';
import { remindersEndpoints } from './records/reminders';
import { rewardsEndpoints } from './rewards/rewards';
import { Refusal } from './store/refusal';
import type { Service } from './store/service';
import { testSwitches } from './testing/switches';

/** A phone on a USB cable uses these names as well. */
const THIS_MACHINE = ['localhost', '127.0.0.1', '[::1]'];
/**
 * The names that the scenarios and Android's emulator use for this machine. Nobody outside can own
 * either.
 */
const OWN_NAMES = [...THIS_MACHINE, 'service.test', '10.0.2.2'];

/** Days end on a quarter of an hour, whatever the time zone. */
const QUARTER_MS = 15 * MS_PER_MINUTE;

const isAmong = (names: string[], url: string) =>
  URL.canParse(url) && names.includes(new URL(url).hostname);

export function createApp(service: Service, withTestSwitches: boolean) {
  const app = new Hono();
  // Otherwise any page that a developer has open could reach the family's data.
  app.use(async (c, next) => {
    const origin = c.req.header('Origin');
    // A request without an Origin goes on to the next check, because native apps and plain page
    // visits don't send one.
    if (origin && !isAmong(THIS_MACHINE, origin)) return c.json({ message: 'Чужая страница' }, 403);
    // DNS rebinding: a page whose own host name points to this machine sends no Origin.
    const address = `http://${c.req.header('Host') ?? ''}`;
    if (!isAmong(OWN_NAMES, address)) return c.json({ message: 'Чужой адрес' }, 403);
    return next();
  });
  app.use(
    cors({
      // Can repeat whatever origin it gets, because foreign ones were turned away above. Moving
      // `cors` before that check would change this.
      origin: (origin) => origin,
      allowMethods: ['GET', 'POST', 'PATCH', 'DELETE'],
      allowHeaders: ['Authorization', 'Content-Type'],
      maxAge: 600,
    }),
  );
  app.onError((error, c) => {
    // The message of a `Refusal` is meant for the user and goes out with its own status.
    // `retryAfterSec` disappears from the JSON when it is undefined.
    if (error instanceof Refusal) {
      const { message, retryAfterSec } = error;
      return c.json({ message, retryAfterSec }, error.status);
    }
    // A request that the client has aborted isn't an error.
    if (!c.req.raw.signal.aborted) console.error(`${c.req.method} ${c.req.path}`, error);
    return c.json({ message: 'Сервис сломался на этом запросе' }, 500);
  });
  app.notFound((c) => c.json({ message: `Нет такого пути: ${c.req.method} ${c.req.path}` }, 404));

  // These pages answer before the steps below are reached, so opening them neither meets a test
  // fault nor starts the work that is due.
  app.route('/', lettersPage(service));
  app.route('/', documentPages());
  if (withTestSwitches) {
    const switches = testSwitches(service);
    app.route('/', switches.routes);
    // Comes after the switches' own routes, so that a fault that was turned on can't block the
    // request that turns it off.
    app.use(switches.noteRequest, switches.meetFault);
  }

  // Starts at 0, so the first request to get here brings the due turns at once.
  let lastQuarter = 0;
  app.use((_c, next) => {
    // There is no timer here: due work is done when a request arrives, before its handler reads
    // the store.
    removeDueFamilies(service);
    const quarter = Math.floor(service.now().getTime() / QUARTER_MS);
    // 10:15 and 10:29 fall into the same quarter, 10:30 into the next. Comparing for inequality
    // also notices a clock that was set back.
    if (quarter !== lastQuarter) bringDueTurns(service);
    // Set only after the turns were brought: if that throws, the next request tries again.
    lastQuarter = quarter;
    return next();
  });

  const routes = endpoints(service, app);
  accountEndpoints(service, routes);
  emailAddressEndpoints(service, routes);
  passwordEndpoints(service, routes);
  joiningEndpoints(service, routes);
  childJoinEndpoints(service, routes);
  dataExportEndpoint(service, app);
  // The first route that fits answers, so after `familyEndpoints` the word "self" would be taken
  // for a member's id.
  ownProfileEndpoints(service, routes);
  familyEndpoints(service, routes);
  familyDeletionEndpoints(service, routes);
  calendarEndpoints(service, routes);
  purchasesEndpoints(service, routes);
  notesEndpoints(service, routes);
  memoryEndpoints(service, routes);
  rewardsEndpoints(service, routes);
  remindersEndpoints(service, routes);
  deviceEndpoints(service, routes);
  hintsEndpoints(service, routes);
  chatEndpoints(service, routes, app);
  return app;
}
