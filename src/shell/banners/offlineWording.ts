/*
 * Turns the state of the connection and of the outbox into the wording of the banner, the chat's
 * header and the captions under messages. These are pure functions: the moment and the time zone
 * are passed in by the caller. `waitingCount` supplies the number that the banner's text takes as
 * `waiting`.
 */
import { formatDayLabel, formatTime } from '@/contracts/rules/formats';
import type { useConnectivity } from '@/data/offline/connectivity';
import type { OutboxItem } from '@/data/offline/outbox';

type Connectivity = ReturnType<typeof useConnectivity>;

/** The number of queued messages that will be sent automatically. */
export const waitingCount = (items: readonly OutboxItem[]) =>
  items.filter(({ state }) => state === 'waiting' || state === 'sending').length;

/** «Нет связи · данные на ср, 1 апр., 09:05 · к отправке: 2»; nothing while online */
export function offlineBannerText(
  { reach, freshAt }: Connectivity,
  waiting: number,
  now: Date,
  timeZone: string,
): string | null {
  if (reach === 'online') return null;
  // Parts that don't apply are false and are filtered out before joining, so no stray separator
  // remains. `freshAt` is compared with null because 0 is a valid timestamp.
  return [
    'Нет связи',
    freshAt !== null && `данные на ${momentLabel(freshAt, now, timeZone)}`,
    waiting > 0 && `к отправке: ${waiting}`,
  ]
    .filter(Boolean)
    .join(' · ');
}

/** Today without its date: «09:05», «ср, 1 апр., 09:05» */
function momentLabel(at: number, now: Date, timeZone: string): string {
  const day = formatDayLabel(at, timeZone);
  const time = formatTime(at, timeZone);
  // Days are compared by their labels in the given zone, not in UTC.
  return day === formatDayLabel(now, timeZone) ? time : `${day}, ${time}`;
}

/** The status in the chat's header. */
export function offlineChatStatus({ reach }: Connectivity, waiting: number): string | null {
  if (reach === 'online') return null;
  return waiting > 0 ? 'нет связи · отправлю, когда появится' : 'нет связи';
}

export type OutboxCaption = {
  text: string;
  tone: 'quiet' | 'danger';
  pulse: boolean;
  actions: ('remove' | 'send' | 'retry')[];
};

/** The text and buttons under a queued message. */
export function outboxCaption(
  { state, createdAt, error }: Pick<OutboxItem, 'state' | 'createdAt' | 'error'>,
  timeZone: string,
): OutboxCaption | undefined {
  // `sent` has no case, so such a message gets undefined and no caption.
  switch (state) {
    case 'waiting':
      return { text: 'ждёт сети', tone: 'quiet', pulse: true, actions: ['remove'] };
    // Offers no buttons: a message can't be removed while it is on its way.
    case 'sending':
      return { text: 'отправляю', tone: 'quiet', pulse: true, actions: [] };
    case 'confirm': {
      const text = `написано ${formatDayLabel(createdAt, timeZone)} — даты посчитаю от сегодня`;
      return { text, tone: 'quiet', pulse: false, actions: ['send', 'remove'] };
    }
    case 'failed': {
      // `||` also replaces an empty error text with the general advice.
      const text = `не отправлено · ${error || 'попробуй ещё раз'}`;
      return { text, tone: 'danger', pulse: false, actions: ['retry', 'remove'] };
    }
  }
}
