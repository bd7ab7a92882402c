/*
 * Describes the requests for hints, reminders and push devices, and passes them to `request`.
 * Reading and acknowledging are separate calls: fetching hints or reminders marks nothing as read
 * or shown, so a caller has to report that itself.
 */
import type { AppReminderActionRequest, AppRemindersShownRequest } from '@/contracts/appReminders';
import type { HintsQuery, NewsReadRequest } from '@/contracts/hints';
import type { PushDeviceRegisterRequest, PushDeviceUnregisterRequest } from '@/contracts/push';
import { path, query } from './path';
import { request } from './transport';

const POST = { method: 'POST' } as const;

/** What the service wants the member to notice: hints, news, reminders. */
export const hints = {
  // The fields of `about` become the query string, and those that are undefined or null are left
  // out.
  hints: (token: string, about: HintsQuery) =>
    request({ path: `/hints${query(about)}`, token, answer: 'hints' }),
  markNewsRead: (token: string, newsId: string, body: NewsReadRequest) =>
    request({ ...POST, path: path`/hints/news/${newsId}/read`, token, body }),
  markJoinedSeen: (token: string, noticeId: string) =>
    request({ ...POST, path: path`/hints/joined/${noticeId}/seen`, token }),

  reminders: (token: string) => request({ path: '/reminders', token, answer: 'reminders' }),
  reminderAction: (token: string, deliveryId: string, body: AppReminderActionRequest) =>
    request({
      ...POST,
      path: path`/reminders/deliveries/${deliveryId}/action`,
      token,
      body,
      answer: 'reminderAction',
    }),
  // The path names no single delivery, unlike `reminderAction`, so the body has to tell which ones
  // were shown.
  remindersMarkShown: (token: string, body: AppRemindersShownRequest) =>
    request({ ...POST, path: '/reminders/deliveries/shown', token, body }),

  pushDeviceRegister: (token: string, body: PushDeviceRegisterRequest) =>
    request({ ...POST, path: '/push/devices', token, body }),
  // A POST with its own `/delete` path: the device is described in the body instead of by an id in
  // the URL.
  pushDeviceUnregister: (token: string, body: PushDeviceUnregisterRequest) =>
    request({ ...POST, path: '/push/devices/delete', token, body }),
};
