export { useSpoken as useSpokenOnArrival } from './useSpoken.web';
