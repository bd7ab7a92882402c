/*
 * Runs the phone walks with live output, hands its arguments to Jest and exits with the resulting
 * code.
 */
import { walkOnPhone } from './phoneWalks';

console.log('Compiling the app for the phone. The first time this takes up to three minutes…');
process.exit((await walkOnPhone(process.argv.slice(2), true)).code);
