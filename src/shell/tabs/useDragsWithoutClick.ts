/** On a phone a drag takes the press away from what lay under the finger. */
export const useDragsWithoutClick = () => {};
