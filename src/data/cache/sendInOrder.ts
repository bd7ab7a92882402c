const lastInLine = new Map<string, Promise<unknown>>();

/** Sends a request after all earlier ones of the same `line` have settled. */
export function sendInOrder<Answer>(line: string, send: () => Promise<Answer>): Promise<Answer> {
  const own = lastInLine.get(line)?.then(send, send) ?? send();
  lastInLine.set(line, own);
  const leave = () => {
    if (lastInLine.get(line) === own) lastInLine.delete(line);
  };
  own.then(leave, leave);
  return own;
}
