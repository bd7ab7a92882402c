const lastInLine = new Map<string, Promise<unknown>>();

/** Sends a request after all earlier ones of the same `lines` have settled. */
export function sendInOrder<Answer>(
  lines: readonly string[],
  send: () => Promise<Answer>,
): Promise<Answer> {
  const earlier = lines.flatMap((line) => lastInLine.get(line) ?? []);
  const own = earlier.length > 0 ? Promise.allSettled(earlier).then(send) : send();
  for (const line of lines) lastInLine.set(line, own);
  const leave = () => {
    for (const line of lines) if (lastInLine.get(line) === own) lastInLine.delete(line);
  };
  own.then(leave, leave);
  return own;
}
