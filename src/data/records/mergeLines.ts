type Versions = {
  /** The text on which both edits are based. */
  base: string;
  stored: string;
  mine: string;
};

type Changes = {
  removed: Set<number>;
  /** The lines that were added before each line of `base`, and after the last one. */
  added: string[][];
};

/**
 * Merges two edits of a text. New lines of both stay, and so does every old line that neither has
 * changed or deleted. A line that both have changed appears in both versions.
 */
export function mergeLines({ base, stored, mine }: Versions): string {
  const lines = base.split('\n');
  const theirs = changesOf(lines, stored.split('\n'));
  const own = changesOf(lines, mine.split('\n'));
  // Lines that both have added appear only once.
  const written = theirs.added.flat();
  const isNews = (line: string) => {
    const at = written.indexOf(line);
    if (at >= 0) written.splice(at, 1);
    return at < 0;
  };

  const merged = own.added.flatMap((added, at) => {
    const isKept = at < lines.length && !theirs.removed.has(at) && !own.removed.has(at);
    return [
      ...(theirs.added[at] ?? []),
      ...added.filter(isNews),
      ...(isKept ? lines.slice(at, at + 1) : []),
    ];
  });
  return merged.join('\n').trim();
}

/** Compares the texts by the longest sequence of lines that they have in common. */
function changesOf(from: readonly string[], to: readonly string[]): Changes {
  const common = commonLengths(from, to);
  const lengthAt = (i: number, j: number) => common[i]?.[j] ?? 0;
  const changes: Changes = { removed: new Set(), added: [...from, ''].map(() => []) };
  let i = 0;
  let j = 0;
  // A reworded line is inserted where the old one was.
  let place = 0;
  while (i < from.length || j < to.length) {
    if (i < from.length && from[i] === to[j]) {
      i += 1;
      j += 1;
      place = i;
    } else if (j === to.length || (i < from.length && lengthAt(i + 1, j) > lengthAt(i, j + 1))) {
      changes.removed.add(i);
      i += 1;
    } else {
      changes.added[place]?.push(to[j] ?? '');
      j += 1;
    }
  }
  return changes;
}

/** For each pair of positions, the number of common lines that follow. */
function commonLengths(from: readonly string[], to: readonly string[]) {
  const lengths = [...from, ''].map(() => [...to, ''].map(() => 0));
  for (let i = from.length - 1; i >= 0; i -= 1) {
    const [row, next] = [lengths[i] ?? [], lengths[i + 1] ?? []];
    for (let j = to.length - 1; j >= 0; j -= 1) {
      row[j] = from[i] === to[j] ? (next[j + 1] ?? 0) + 1 : Math.max(next[j] ?? 0, row[j + 1] ?? 0);
    }
  }
  return lengths;
}
