import type { toBeginning as phone } from './toBeginning';

export const toBeginning: typeof phone = (field) => {
  const input = field as unknown as HTMLInputElement;
  input.setSelectionRange(0, 0);
  // A browser scrolls to the cursor only while typing.
  input.scrollLeft = 0;
};
