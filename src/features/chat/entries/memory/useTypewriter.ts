import { useEffect, useState } from 'react';
import { BLANK_PAGE, TICK_MS, tick } from './typewriter';

/** How much of the titles is written. Without `isAnimated` they are complete from the start. */
export function useTypewriter(titles: readonly string[], isAnimated: boolean) {
  // A string, so that a refetch of the same titles doesn't restart the animation.
  const page = isAnimated ? titles.map((title) => [...title].length).join() : null;
  const [written, setWritten] = useState({ page, ...BLANK_PAGE });

  useEffect(() => {
    if (page === null) return;
    const lengths = page.split(',').map(Number);
    let progress = BLANK_PAGE;
    const timer = setInterval(() => {
      const isPausing = progress.pause > 0;
      progress = tick(progress, lengths);
      if (!isPausing) setWritten({ page, ...progress });
      if (progress.row >= lengths.length) clearInterval(timer);
    }, TICK_MS);
    return () => clearInterval(timer);
  }, [page]);

  if (page === null) return { row: titles.length, chars: 0 };
  return written.page === page ? written : BLANK_PAGE;
}
