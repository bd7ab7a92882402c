export { FLOATING_BAR_CLEARANCE } from '@/ui/barMetrics';
export { GlassBar } from './GlassBar';
export { TabSwipe } from './TabSwipe';
export { TAB_NAMES, TAB_ROUTES } from './tabs';
