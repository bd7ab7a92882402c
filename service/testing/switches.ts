/*
 * Builds a router of `/_test/...` endpoints around one running service. A request body passes
 * through `check` with a schema before it changes anything. The faults and the request log are
 * created anew by each call of `testSwitches` and live in its closure, while the other switches
 * act on the service itself: its clock, habits, letters and store. The caller gets the routes
 * together with two hooks that work on the same faults and log that the endpoints show and clear.
 */
import { Hono } from 'hono';
import { z } from 'zod';
import { instantSchema } from '@/contracts/values';
import { lastLetters, sendLetter } from '../account/letters';
import { linkTelegram } from '../account/telegram';
import { fillDemo } from '../demo/demoFamily';
import { check } from '../endpoints';
import { found } from '../store/refusal';
import { type Service, usualHabits } from '../store/service';
import { createFaults, faultSchema } from './faults';
import { giveChat, givenChatSchema } from './givenChat';
import { createRequestLog } from './requestLog';

/**
 * The clock endpoint needs `now` in the body, with `null` sent explicitly. The reset endpoint
 * takes this schema as partial, so there it can be left out.
 */
const clockSchema = z.object({ now: instantSchema.nullable() });
const habitsSchema = z
  .object({
    repeatedMessage: z.enum(['refuse', 'answer']),
    answerDelayMs: z.int().min(0),
    heard: z.string().nullable(),
  })
  .partial();
/** Simulates the messenger's bot, which gives a member a sign-in link. */
const appLinkSchema = z.object({ memberId: z.string().default('demo-anna') });
const lapseSchema = z.object({ memberId: z.string() });
const linkSchema = z.object({ code: z.string(), username: z.string().default('anna_tamiro') });

/**
 * Endpoints for tests: they cause failures, return the request log, set the clock and reset the
 * data.
 */
export function testSwitches(service: Service) {
  const faults = createFaults();
  const log = createRequestLog();
  const done = { done: true } as const;

  const routes = new Hono()
    .get('/_test/faults', (c) => c.json({ faults: faults.list() }))
    .post('/_test/faults', async (c) => {
      faults.add(check(faultSchema, await c.req.json()));
      return c.json(done);
    })
    .delete('/_test/faults', (c) => {
      faults.clear();
      return c.json(done);
    })
    .get('/_test/requests', (c) =>
      c.json({ requests: log.list(c.req.query('path'), c.req.query('method')) }),
    )
    .delete('/_test/requests', (c) => {
      log.clear();
      return c.json(done);
    })
    .get('/_test/letters', (c) => c.json({ letters: lastLetters(service) }))
    .post('/_test/clock', async (c) => {
      const { now } = check(clockSchema, await c.req.json());
      service.moveClock(now ? new Date(now) : null);
      return c.json({ now: service.now() });
    })
    .post('/_test/habits', async (c) => {
      // Changes the habits object in place and overwrites just the fields that were sent: `{
      // "answerDelayMs": 500 }` leaves `repeatedMessage` and `heard` as they were.
      Object.assign(service.habits, check(habitsSchema, await c.req.json()));
      return c.json(service.habits);
    })
    .post('/_test/chat', async (c) =>
      c.json({ entries: giveChat(service, check(givenChatSchema, await c.req.json())) }),
    )
    .post('/_test/telegram-link', async (c) => {
      const { code, username } = check(linkSchema, await c.req.json());
      return c.json({ memberId: linkTelegram(service, code, username) });
    })
    .post('/_test/app-link', async (c) => {
      const { memberId } = check(appLinkSchema, await c.req.json());
      sendLetter(service, 'enter', found(service.store.members.get(memberId)));
      return c.json(lastLetters(service)[0]);
    })
    .post('/_test/lapse-consent', async (c) => {
      const { memberId } = check(lapseSchema, await c.req.json());
      const member = found(service.store.members.get(memberId));
      // A member without consent stays without it. Otherwise the copy keeps the other consent
      // fields and replaces the policy version.
      const consent = member.consent && { ...member.consent, policyVersion: 'former' };
      service.store.members.put({ ...member, consent });
      return c.json(done);
    })
    .post('/_test/reset', async (c) => {
      // A missing or unreadable body counts as `{}`, so a bare POST resets everything and passes
      // `null` to the clock. A readable body with a malformed `now` still fails the check.
      const { now } = check(clockSchema.partial(), await c.req.json().catch(() => ({})));
      faults.clear();
      log.clear();
      // The clock and the habits are set before the refill, so `fillDemo` runs with the service
      // already in its new state.
      service.moveClock(now ? new Date(now) : null);
      Object.assign(service.habits, usualHabits());
      service.store.transaction(() => {
        service.store.clear();
        fillDemo(service);
      });
      return c.json(done);
    });

  // Both hooks are handed out detached from their objects, so `note` and `meet` mustn't rely on
  // `this`.
  return { routes, noteRequest: log.note, meetFault: faults.meet };
}
