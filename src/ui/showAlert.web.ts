/*
 * Shows title and message in one browser dialog, separated by an empty line.
 */
import type { showAlert as phone } from './showAlert';

export const showAlert: typeof phone = (title, message) => window.alert(`${title}\n\n${message}`);
