import { afterAll, afterEach, beforeEach } from '@jest/globals';
import { family, SERVICE_URL } from '../family';
import { closeApp } from '../openApp';
import { doors } from './doors';
import { formatDisk, removeDisk } from './files';
import { notifications } from './notifications';
import { phone } from './phone';

// Read by the app at each of its starts.
process.env.EXPO_PUBLIC_API_URL = SERVICE_URL;

// Each walk begins with a phone out of the box and the demo family as it was founded.
beforeEach(async () => {
  phone.reset();
  doors.reset();
  notifications.reset();
  formatDisk();
  await family.reset();
});
afterEach(closeApp);
afterAll(removeDisk);
