import { afterAll, afterEach, beforeEach, jest } from '@jest/globals';
import { family, SERVICE_URL } from '../family';
import { closeApp } from '../openApp';
import { clock } from './clock';
import { doors } from './doors';
import { formatDisk, removeDisk } from './files';
import { notifications } from './notifications';
import { phone } from './phone';

// Read by the app at each of its starts.
process.env.EXPO_PUBLIC_API_URL = SERVICE_URL;

// As in `playwright.config.ts`: a single failure is retried, and `npm test` names it.
if (process.env.CI) jest.retryTimes(1, { logErrorsBeforeRetry: true });

// Each walk begins with a new phone and the demo family in its first state.
beforeEach(async () => {
  phone.reset();
  doors.reset();
  notifications.reset();
  formatDisk();
  await family.reset(clock.reset());
});
afterEach(closeApp);
afterAll(removeDisk);
