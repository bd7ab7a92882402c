/*
 * Runs the consent gate against an adapter that only writes its calls into `sent`, so the tests
 * can check what gets through and in what order. A gate starts paused; `reset` names the member,
 * and `set`, `setIfUnchanged` or `confirmGrant` brings the decision. Each test opens its own gate,
 * because the clock, the ticket and the held reports live inside it.
 */
import { createProductAnalyticsGate } from './consentGate';

const KEY = 'key';

function openGate() {
  const sent: string[] = [];
  const gate = createProductAnalyticsGate(
    {
      activate: () => sent.push('activate'),
      setSending: (on) => sent.push(on ? 'sending' : 'silent'),
      report: (name, parameters) => sent.push([name, ...Object.values(parameters)].join(' ')),
      background: () => sent.push('background'),
    },
    KEY,
  );
  return { gate, sent };
}

test('on consent, the registration is sent first, then the last 50 actions, then the screen', () => {
  const { gate, sent } = openGate();
  gate.noteRegistration('anna', { kind: 'invite' });
  gate.reset('anna');
  // The ticket is read after `reset`, which raised it to 1; with 0 the actions would be dropped.
  // Of the 60 held actions the last 50 stay, 11 to 60.
  for (let n = 1; n <= 60; n += 1) gate.reportAction('message_sent', { n: `${n}` }, gate.ticket());
  gate.report('screen_view', { screen: 'today' });
  gate.report('screen_view', { screen: 'lists' });
  gate.setIfUnchanged(gate.stamp(), true);

  expect(sent.slice(0, 4)).toEqual([
    'activate',
    'sending',
    'registration invite',
    'message_sent 11',
  ]);
  expect(sent.slice(-2)).toEqual(['message_sent 60', 'screen_view lists']);
});

test('a registration is reported only for its own member, and only once', () => {
  const { gate, sent } = openGate();
  gate.noteRegistration('anna', { kind: 'email' });
  gate.reset('oleg');
  gate.set(true);
  // Noted anew, armed by the first `reset('anna')` and discarded by the second, which keeps only a
  // registration that isn't armed yet.
  gate.noteRegistration('anna', { kind: 'email' });
  gate.reset('anna');
  gate.reset('anna');
  gate.set(true);
  expect(sent.join()).not.toContain('registration');
});

test.each<[string, (gate: ReturnType<typeof openGate>['gate']) => void]>([
  ['the app went to the background', (gate) => gate.background()],
  ['the app came back and asks anew', (gate) => gate.pause()],
  ['another member signed in', (gate) => gate.reset('oleg')],
  ['a later question was answered first', (gate) => gate.setIfUnchanged(gate.stamp(), false)],
])('a consent answer is ignored when %s', (_name, overtake) => {
  const { gate } = openGate();
  // This stamp is 1. Each `overtake` moves `decidedAt` to 2, and an answer whose stamp isn't above
  // that is ignored.
  const stamp = gate.stamp();
  overtake(gate);
  gate.setIfUnchanged(stamp, true);
  expect(gate.isOn()).toBe(false);
});

test('a stale refusal does not undo a newer consent', () => {
  const { gate } = openGate();
  const asked = gate.stamp();
  // `asked` is 1 and the grant's stamp 2; `confirmGrant` then sets `decidedAt` to 3, so the
  // refusal stamped 1 comes too late.
  gate.confirmGrant(gate.stamp());
  gate.setIfUnchanged(asked, false);
  expect(gate.isOn()).toBe(true);
});

test('a refusal drops queued actions, and an action of the previous member is never sent', () => {
  const { gate, sent } = openGate();
  const ticket = gate.ticket();
  gate.reportAction('message_sent', { input: 'text' }, ticket);
  gate.set(false);
  gate.set(true);
  gate.reset('oleg');
  gate.set(true);
  gate.reportAction('message_sent', { input: 'text' }, ticket);
  expect(sent.join()).not.toContain('message_sent');
});
