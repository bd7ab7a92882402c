export { BigField } from './BigField';
export { bounce } from './bounce';
export { ColorCells } from './ColorCells';
export { LiveYear, type Year } from './LiveYear';
export { useArrival } from './useArrival';
export { useTypingHero } from './useTypingHero';
export { type FreeBand, YEAR_FULL, YEAR_NEUTRAL } from './yearGrid';
