export { Confetti } from './Confetti';
export { StatusScreen } from './StatusScreen';
