import { type ReactNode, useEffect, useState } from 'react';
import { ArrivalContext } from '../../turn';

type Props = {
  id: string;
  /** It came while the chat was open. */
  isNews: boolean;
  /** The ids of the rows that have been drawn before. */
  drawn: Set<string>;
  /** What the row shows. Whatever that turns into before the member's eyes comes in as well. */
  version?: object;
  children: ReactNode;
};

/** A row is mounted again each time it scrolls into view. It makes its entrance once. */
export function Entrance({ id, isNews, drawn, version, children }: Props) {
  const [first] = useState(() => ({ version, enters: isNews && !drawn.has(id) }));

  useEffect(() => {
    drawn.add(id);
  }, [drawn, id]);

  return (
    <ArrivalContext value={first.enters || version !== first.version}>{children}</ArrivalContext>
  );
}
