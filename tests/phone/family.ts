import { createClient } from '../../service/testing/client';
import { switchesOf } from '../serviceSwitches';
import { nodeFetch } from './device/nodeFetch';
import { phone } from './device/phone';

const services = process.env.FAMILY_SERVICES?.split(' ') ?? [];
/** Files are walked side by side: each has a family service of its own. */
export const SERVICE_URL = services[Number(process.env.JEST_WORKER_ID) - 1] ?? '';

const client = createClient(SERVICE_URL, nodeFetch);

/** The demo family, as the service knows it. */
export const family = {
  ...switchesOf(client),
  client,
  /** Leaves Анна's session on the phone, as an earlier visit would have. */
  signIn: async () => {
    phone.vault.set('tamiro.session-token', await client.signIn());
  },
};
