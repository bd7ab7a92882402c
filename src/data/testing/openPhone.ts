import { settings } from '@/contracts/settings';
import { vault } from '@/design/platform/__mocks__/secureStorage';
import { DEMO_ACCOUNT } from '../../../service/demoFamily';
import { startService } from '../../../service/startService';
import { api } from '../api';
import { createQueryClient } from '../cache/queryClient';
import { session } from '../session/__mocks__/SessionProvider';
import { openScreen } from './openScreen';
import { runHook } from './runHook';

/** Anna's phone, signed in to a family service of its own. */
export async function openPhone() {
  const service = await startService({ testSwitches: true });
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
    /** For a hook that is asked once: no screen stays open around it. */
    use: <Result>(hook: () => Result) => runHook(client, hook),
    open: <Result>(hook: () => Result) => openScreen(client, hook),
    /** What goes wrong on the road to the service, and how often. */
    break: flip('faults'),
    habits: flip('habits'),
    close: service.stop,
  };
}
