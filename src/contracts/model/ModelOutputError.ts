/** The language model's output can't be used. `usage` is what the call has cost nevertheless. */
export class ModelOutputError extends Error {
  override readonly name = 'ModelOutputError';
  readonly usage: unknown;
  /** The model answered without calling its tool. */
  readonly noToolCall: boolean;

  constructor(
    message: string,
    usage: unknown,
    { cause, noToolCall = false }: { cause?: unknown; noToolCall?: boolean } = {},
  ) {
    super(message, { cause });
    this.usage = usage;
    this.noToolCall = noToolCall;
  }
}
