import { STORED_USAGE_ACTIONS, USAGE_BATCH_MAX } from '@/contracts/constants';
import type { StoredUsageEvent, UsageEvent } from '@/contracts/usage';

const BUFFER_MAX = 200;
const FLUSH_AFTER_MS = 30_000;

/** `stillCurrent`: whether the member whose events these are is still the one signed in. */
type Send = (events: StoredUsageEvent[], stillCurrent: () => boolean) => Promise<unknown>;

let owner: string | null = null;
let sender: Send | null = null;
let buffer: UsageEvent[] = [];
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
  if (!sender || !STORED_USAGE_ACTIONS.some((stored) => stored === action)) return;
  buffer = [...buffer, { ...fields, action, at: new Date().toISOString() }].slice(-BUFFER_MAX);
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
  await sendChecked(sender, batch, () => owner === countedFor).catch(() => {});
  isFlushing = false;
  if (buffer.length > 0) startTimer();
}

/** The schema takes a while to load, and the notification that starts the app is counted too. */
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
