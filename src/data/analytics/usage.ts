import { STORED_USAGE_ACTIONS, USAGE_BATCH_MAX } from '@/contracts/constants';
import { type StoredUsageEvent, storedUsageEventSchema, type UsageEvent } from '@/contracts/usage';

const BUFFER_MAX = 200;
const FLUSH_AFTER_MS = 30_000;

/** `stillCurrent`: whether the member whose events these are is still the one signed in. */
type Send = (events: StoredUsageEvent[], stillCurrent: () => boolean) => Promise<unknown>;

let owner: string | null = null;
let sender: Send | null = null;
let buffer: StoredUsageEvent[] = [];
let timer: ReturnType<typeof setTimeout> | null = null;
let isFlushing = false;

/** Whose usage is counted, and how it is sent. Nobody's while `memberId` is null. */
export function setUsageSender(memberId: string | null, send: Send | null) {
  if (memberId !== owner) {
    buffer = [];
    stopTimer();
  }
  owner = memberId;
  sender = memberId === null ? null : send;
}

/** Notes that the member has used something. Most actions are known to the app only. */
export function trackUsage(
  action: UsageEvent['action'],
  fields: Omit<UsageEvent, 'action' | 'at'> = {},
) {
  // Asked before the schema is: it takes a while to load, and the first screen reports too.
  if (!sender || !STORED_USAGE_ACTIONS.some((stored) => stored === action)) return;
  const event = storedUsageEventSchema.safeParse({
    ...fields,
    action,
    at: new Date().toISOString(),
  });
  if (!event.success) return;

  buffer = [...buffer, event.data].slice(-BUFFER_MAX);
  if (buffer.length >= USAGE_BATCH_MAX) void flushUsage();
  else startTimer();
}

/** Sends one batch. What fails is lost: a count isn't worth a second try. */
export async function flushUsage() {
  if (!sender || isFlushing || buffer.length === 0) return;
  const countedFor = owner;
  const batch = buffer.slice(0, USAGE_BATCH_MAX);
  buffer = buffer.slice(USAGE_BATCH_MAX);

  isFlushing = true;
  await sender(batch, () => owner === countedFor).catch(() => {});
  isFlushing = false;
  if (buffer.length > 0) startTimer();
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
