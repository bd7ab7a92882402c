/** Nothing to do: on phones a drag cancels the press of the view under the finger. */
export const useDragsWithoutClick = () => {};
