import type { wheelVoice as phone } from './wheelVoice';

/** In a browser the column itself has the keys, and its rows say which of them is chosen. */
export const wheelVoice: typeof phone = (name) => ({
  control: {},
  rows: { role: 'group', accessibilityLabel: name },
});
