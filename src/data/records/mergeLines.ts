type Versions = {
  /** What both began with. */
  base: string;
  stored: string;
  mine: string;
};

type Changes = {
  removed: Set<number>;
  /** What was written before each line, and behind the last one. */
  added: string[][];
};

/**
 * The text that holds both edits: new lines of either stay, and so does every other line that
 * neither has changed or deleted. A line that both have changed is there in both wordings.
 */
export function mergeLines({ base, stored, mine }: Versions): string {
  const lines = base.split('\n');
  const theirs = changesOf(lines, stored.split('\n'));
  const own = changesOf(lines, mine.split('\n'));
  // What both have written is there once.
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

/** By the longest run of lines that both texts have, in this order. */
function changesOf(from: readonly string[], to: readonly string[]): Changes {
  const common = commonLengths(from, to);
  const lengthAt = (i: number, j: number) => common[i]?.[j] ?? 0;
  const changes: Changes = { removed: new Set(), added: [...from, ''].map(() => []) };
  let i = 0;
  let j = 0;
  // A reworded line takes the place of the old one.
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

/** How many lines the two texts share behind each pair of places. */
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
