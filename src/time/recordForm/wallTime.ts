/** A time on the clock, without a day or a zone. */
export type WallTime = { hour: number; minute: number };
