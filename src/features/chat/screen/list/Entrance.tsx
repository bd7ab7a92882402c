import { type ReactNode, useEffect, useState } from 'react';
import { ArrivalContext } from '../../turn';

type Props = {
  id: string;
  /** Whether it was added while the chat was open. */
  isNews: boolean;
  /** Ids of the rows that were rendered before. */
  drawn: Set<string>;
  /** The row's content. If it changes while mounted, the new content animates in, too. */
  version?: object;
  children: ReactNode;
};

/** Animates a new row only once, although it mounts again each time it scrolls into view. */
export function Entrance({ id, isNews, drawn, version, children }: Props) {
  const [first] = useState(() => ({ version, enters: isNews && !drawn.has(id) }));

  useEffect(() => {
    drawn.add(id);
  }, [drawn, id]);

  return (
    <ArrivalContext value={first.enters || version !== first.version}>{children}</ArrivalContext>
  );
}
