export const ROW_HEIGHT = 48;

/** How long an animated scroll by the wheel itself may take. */
const GUARD_MS = 450;
/** Without a scroll event for this long, the wheel has stopped. */
const SETTLE_MS = 140;

export type Column = {
  values: readonly number[];
  selected: number;
  onSelect: (value: number) => void;
  /** A person's turn moves this value past the middle, and may not stop there. */
  onPass?: (value: number) => void;
};

type Parts = {
  scrollTo: (y: number, animated: boolean) => void;
  /** Called when another value is in the middle. */
  show: (value: number) => void;
  tick: () => void;
};

export const rowOf = ({ values, selected }: Pick<Column, 'values' | 'selected'>) =>
  Math.max(0, values.indexOf(selected));

/** Keeps a column of the wheel and its value in step, whichever of the two changes first. */
export function createWheelMotor(first: Column, { scrollTo, show, tick }: Parts) {
  let column = first;
  let centred = rowOf(first);
  let reported: number | undefined;
  let guardUntil = 0;
  let isHeld = false;
  let settling: ReturnType<typeof setTimeout> | undefined;

  const centredValue = () => column.values[centred] ?? column.selected;
  const nearestRow = (row: number) =>
    Math.min(Math.max(Math.round(row), 0), column.values.length - 1);

  function centre(row: number) {
    centred = row;
    show(centredValue());
  }

  function stop() {
    clearTimeout(settling);
    settling = undefined;
  }

  function align(animated: boolean) {
    stop();
    guardUntil = isHeld ? 0 : performance.now() + GUARD_MS;
    scrollTo(centred * ROW_HEIGHT, animated);
  }

  function report() {
    reported = centredValue();
    column.onSelect(reported);
  }

  function settleSoon() {
    stop();
    settling = setTimeout(() => {
      stop();
      // A finger that only pauses still holds the wheel.
      if (!isHeld) align(true);
      if (centredValue() !== column.selected) report();
    }, SETTLE_MS);
  }

  function pick(row: number) {
    tick();
    if (row !== centred) tick();
    centre(row);
    align(true);
    report();
  }

  return {
    centredValue,
    pick,
    step: (rows: number) => pick(nearestRow(centred + rows)),
    realign: () => align(false),
    stop,

    follow(next: Column) {
      const before = column;
      column = next;
      const hasOtherRows = next.values.length !== before.values.length;
      if (next.selected === before.selected && !hasOtherRows) return;
      // The wheel's own report may come back when a finger has already turned it further.
      const isTurning = isHeld || settling !== undefined;
      if (isTurning && next.selected === reported && !hasOtherRows) return;
      reported = undefined;
      centre(rowOf(next));
      align(!hasOtherRows);
    },

    scrolled(y: number) {
      if (performance.now() < guardUntil) return;
      const row = nearestRow(y / ROW_HEIGHT);
      if (row !== centred) {
        centre(row);
        tick();
        column.onPass?.(centredValue());
      }
      settleSoon();
    },

    /** From now on, a person moves the wheel. */
    listen() {
      guardUntil = 0;
    },

    hold() {
      guardUntil = 0;
      isHeld = true;
    },

    release() {
      if (isHeld) settleSoon();
      isHeld = false;
    },
  };
}

export type WheelMotor = ReturnType<typeof createWheelMotor>;
