import { createClient } from '../../service/testing/client';
import { switchesOf } from '../serviceSwitches';
import { nodeFetch } from './device/nodeFetch';
import { phone } from './device/phone';

const services = process.env.FAMILY_SERVICES?.split(' ') ?? [];
/** Test files run in parallel: each has a family service of its own. */
export const SERVICE_URL = services[Number(process.env.JEST_WORKER_ID) - 1] ?? '';

const client = createClient(SERVICE_URL, nodeFetch);

/** The demo family on the service. */
export const family = {
  ...switchesOf(client),
  client,
  /** Saves Анна's session on the phone, as an earlier visit would have. */
  signIn: async () => {
    phone.vault.set('tamiro.session-token', await client.signIn());
  },
};
