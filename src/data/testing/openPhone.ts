import { settings } from '@/contracts/settings';
import { vault } from '@/design/platform/__mocks__/secureStorage';
import { DEMO_ACCOUNT, DEMO_CHILD_CODE } from '../../../service/demo/demoFamily';
import { startService } from '../../../service/startService';
import { createClient } from '../../../service/testing/client';
import { conversationOf } from '../../../service/testing/conversation';
import { api } from '../api';
import { session } from '../session/__mocks__/SessionProvider';
import { createQueryClient } from '../sync/queryClient';
import { openScreen } from './openScreen';
import { runHook } from './runHook';

/** Anna's phone, signed in to a service of its own. `now` is the date of the demo data. */
export async function openPhone(now?: string) {
  const service = await startService({ testSwitches: true });
  const past = createClient(service.url);
  if (now) await past.send('POST /_test/reset', { body: { now } });
  settings.apiUrl = service.url;
  const { token, member, family } = await api.login(DEMO_ACCOUNT);
  vault.set('tamiro.session-token', token);
  Object.assign(session, { member, family });
  const client = createQueryClient();

  const flip = (name: string) => async (body: object) => {
    await fetch(`${service.url}/_test/${name}`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(body),
    });
  };

  return {
    client,
    member,
    /** The same member without the app: `ask`, `act`, `history`, `call`. */
    talk: conversationOf(past, token),
    /** Renders a hook once, without a screen that stays open. */
    use: <Result>(hook: () => Result) => runHook(client, hook),
    open: <Result>(hook: () => Result) => openScreen(client, hook),
    /** Her session is ended elsewhere, and she signs in again. */
    async signInAgain() {
      await api.logout(vault.get('tamiro.session-token') ?? '');
      vault.set('tamiro.session-token', (await api.login(DEMO_ACCOUNT)).token);
    },
    /** Signs in her son, on a phone of his own. */
    enterAsChild: () => api.joinChild({ code: DEMO_CHILD_CODE, platform: 'android' }),
    /** Sets which requests fail, how, and how often. */
    break: flip('faults'),
    habits: flip('habits'),
    giveChat: flip('chat'),
    close: service.stop,
  };
}
