export { WakeSplash } from './WakeSplash';
