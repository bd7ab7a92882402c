import type { wheelVoice as phone } from './wheelVoice';

/** In a browser the column itself handles the keys, and its rows say which one is selected. */
export const wheelVoice: typeof phone = (name) => ({
  control: {},
  rows: { role: 'group', accessibilityLabel: name },
});
