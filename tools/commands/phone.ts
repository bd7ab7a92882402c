import { walkOnPhone } from './phoneWalks';

process.exit((await walkOnPhone(process.argv.slice(2), true)).code);
