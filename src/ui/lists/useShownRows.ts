import { useEffect, useState } from 'react';
import { useMotionReduced } from '@/design';
import { ROW_MS } from './MotionRow';
import { followRows, inPhase, type PageRow, type ShownRow } from './shownRows';

/**
 * A long list mounts and unmounts rows as it scrolls, so a row can't tell whether it is new. Here
 * the rows are compared with the previous ones, and a removed row stays until it has faded out.
 */
export function useShownRows<Row extends PageRow>(rows: readonly Row[]) {
  const still = useMotionReduced();
  const [seen, setSeen] = useState(rows);
  const [shown, setShown] = useState(() => inPhase(rows, still ? 'resting' : 'arriving'));

  if (rows !== seen) {
    setSeen(rows);
    setShown(still ? inPhase(rows, 'resting') : followRows(shown, rows));
  }

  useEffect(() => {
    if (shown.every(({ phase }) => phase === 'resting')) return;
    const timer = shown.some(isLeaving)
      ? setTimeout(() => setShown(withoutLeaving), ROW_MS.leaving)
      : setTimeout(() => setShown(atRest), ROW_MS.arriving);
    return () => clearTimeout(timer);
  }, [shown]);

  return shown;
}

const isLeaving = ({ phase }: ShownRow<unknown>) => phase === 'leaving';

const withoutLeaving = <Row>(shown: ShownRow<Row>[]) => shown.filter((one) => !isLeaving(one));

const atRest = <Row>(shown: ShownRow<Row>[]) =>
  withoutLeaving(shown).map(({ row }): ShownRow<Row> => ({ row, phase: 'resting' }));
