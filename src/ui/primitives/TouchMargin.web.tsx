import type { TouchMargin as phone } from './TouchMargin';

/** Browsers ignore `hitSlop`: an invisible part of the control reaches that far instead. */
export const TouchMargin: typeof phone = ({ hitSlop }) => {
  const reach = (side: 'top' | 'right' | 'bottom' | 'left') =>
    -(typeof hitSlop === 'number' ? hitSlop : (hitSlop?.[side] ?? 0));
  const inset = `${reach('top')}px ${reach('right')}px ${reach('bottom')}px ${reach('left')}px`;
  return <span style={{ position: 'absolute', inset, zIndex: -1 }} />;
};
