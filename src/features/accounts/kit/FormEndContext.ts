import { createContext } from 'react';

/** Scrolls to the end of the form, where it says what went wrong. */
export const FormEndContext = createContext(() => {});
