import { STORED_USAGE_ACTIONS, USAGE_BATCH_MAX } from '@/contracts/constants';
import type { StoredUsageEvent, UsageEvent } from '@/contracts/usage';

const BUFFER_MAX = 200;
const FLUSH_AFTER_MS = 30_000;

/** `stillCurrent`: whether the events' member is still signed in. */
type Send = (events: StoredUsageEvent[], stillCurrent: () => boolean) => Promise<unknown>;

let owner: string | null = null;
let sender: Send | null = null;
let buffer: UsageEvent[] = [];
let timer: ReturnType<typeof setTimeout> | null = null;
let isFlushing = false;

/** Sets whose usage is counted and how it is sent. With `memberId` null nothing is counted. */
export function setUsageSender(memberId: string | null, send: Send | null) {
  if (memberId !== owner) {
    buffer = [];
    stopTimer();
  }
  owner = memberId;
  sender = memberId === null ? null : send;
}

/** Counts an action of the member. Only `STORED_USAGE_ACTIONS` are sent, the others are ignored. */
export function trackUsage(
  action: UsageEvent['action'],
  fields: Omit<UsageEvent, 'action' | 'at'> = {},
) {
  if (!sender || !STORED_USAGE_ACTIONS.some((stored) => stored === action)) return;
  buffer = [...buffer, { ...fields, action, at: new Date().toISOString() }].slice(-BUFFER_MAX);
  if (buffer.length >= USAGE_BATCH_MAX) void flushUsage();
  else startTimer();
}

/** Sends one batch. A failed one is dropped: usage counts aren't worth a retry. */
export async function flushUsage() {
  if (!sender || isFlushing || buffer.length === 0) return;
  const countedFor = owner;
  const batch = buffer.slice(0, USAGE_BATCH_MAX);
  buffer = buffer.slice(USAGE_BATCH_MAX);

  isFlushing = true;
  await sendChecked(sender, batch, () => owner === countedFor).catch(() => {});
  isFlushing = false;
  if (buffer.length > 0) startTimer();
}

/** Imports the schema late: the first event, a tapped notification, may come during startup. */
async function sendChecked(send: Send, batch: UsageEvent[], stillCurrent: () => boolean) {
  const { storedUsageEventSchema } = await import('@/contracts/usage');
  const events = batch.flatMap((event) => storedUsageEventSchema.safeParse(event).data ?? []);
  if (events.length > 0) await send(events, stillCurrent);
}

function startTimer() {
  timer ??= setTimeout(() => {
    timer = null;
    void flushUsage();
  }, FLUSH_AFTER_MS);
}

function stopTimer() {
  if (timer) clearTimeout(timer);
  timer = null;
}
