export type PageRow = {
  key: string;
  /** Neighbours with the same card are rendered as one, with hairlines between them. */
  card?: string;
};

/** `arriving`: mounted with the whole list. `entering`: added to a visible list. */
export type RowPhase = 'arriving' | 'entering' | 'resting' | 'leaving';

export type ShownRow<Row> = { row: Row; phase: RowPhase };

/** If more rows than this leave, it is another list: the previous one disappears at once. */
const MOST_LEAVING = 15;

export const inPhase = <Row>(rows: readonly Row[], phase: RowPhase): ShownRow<Row>[] =>
  rows.map((row) => ({ row, phase }));

/** The new rows, and between them the removed ones, each still behind its former neighbour. */
export function followRows<Row extends PageRow>(
  shown: readonly ShownRow<Row>[],
  rows: readonly Row[],
): ShownRow<Row>[] {
  const staying = new Set(rows.map(({ key }) => key));
  const phases = new Map(shown.map(({ row, phase }) => [row.key, phase]));
  const gone = shown.filter(({ row }) => !staying.has(row.key));

  const leavingAfter = new Map<string | null, ShownRow<Row>[]>();
  if (gone.length <= MOST_LEAVING) {
    let above: string | null = null;
    for (const { row } of shown) {
      if (staying.has(row.key)) above = row.key;
      else leavingAfter.set(above, [...(leavingAfter.get(above) ?? []), { row, phase: 'leaving' }]);
    }
  }

  const next = leavingAfter.get(null) ?? [];
  for (const row of rows) {
    const phase = phases.get(row.key) ?? 'entering';
    next.push({ row, phase: phase === 'leaving' ? 'resting' : phase });
    next.push(...(leavingAfter.get(row.key) ?? []));
  }
  return next;
}
