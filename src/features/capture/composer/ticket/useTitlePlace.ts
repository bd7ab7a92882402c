import { type RefObject, useLayoutEffect, useState } from 'react';
import { type TextInputInstance, useWindowDimensions } from 'react-native';
import { COLUMN_MAX } from '@/ui/barMetrics';
import { titleOf, useTyped } from '../typed';
import { whenWidth } from './TicketWhen';

const SMALLEST_PHONE = 340;

/** Around the title: the margins, and the corner with the edit button. */
const AROUND = 104;
const BAND = 17;
const ICON = 68;
const GAP = 12;
/** An average letter of the title. */
const LETTER = 12.8;

/**
 * Beside the day and the time, or the icon, a line is too short for «Поликлиника». With such a word
 * the title gets the whole width below them. `letters`: what fits on its line there.
 */
export function useTitlePlace(isDated: boolean, field: RefObject<TextInputInstance | null>) {
  const { width, fontScale } = useWindowDimensions();
  const line = Math.min(width, COLUMN_MAX) - AROUND - (isDated ? BAND : 0);
  const lettersIn = (room: number) => Math.floor(room / (LETTER * fontScale));
  const beside = lettersIn(line - (isDated ? whenWidth(width) + GAP : ICON));

  const hasLongWord = useTyped((typed) =>
    titleOf(typed)
      .split(/[\s-]/)
      .some((word) => word.length > beside),
  );
  const isWanted = hasLongWord || (isDated && width < SMALLEST_PHONE);
  const [isUnder, setUnder] = useState(isWanted);

  useLayoutEffect(() => {
    // Moved to another parent, the title's field would be remounted, and lose the keyboard.
    if (!field.current?.isFocused()) setUnder(isWanted);
  }, [isWanted, field]);

  return { isUnder, letters: isUnder ? lettersIn(line) : beside };
}
