import type {
  AppReminderActionRequest,
  AppReminderActionResponse,
  AppRemindersResponse,
  AppRemindersShownRequest,
} from '@/contracts/appReminders';
import type { HintsQuery, NewsReadRequest } from '@/contracts/hints';
import type { PushDeviceRegisterRequest, PushDeviceUnregisterRequest } from '@/contracts/push';
import { path, query } from './path';
import { request } from './transport';

const POST = { method: 'POST' } as const;

export type NewsItem = { id: string; text: string; cta: string };
export type JoinedNotice = {
  id: string;
  memberId: string;
  memberName: string;
  invitedByYou: boolean;
  invitedByName: string | null;
  inviteExhausted: boolean;
};
export type ServerHints = {
  facts: { voiceUsed: boolean };
  news: NewsItem[];
  joined?: JoinedNotice[];
};

/** What the service wants the member to notice: hints, news, reminders. */
export const hints = {
  hints: (token: string, about: HintsQuery) =>
    request<ServerHints>({ path: `/hints${query(about)}`, token }),
  markNewsRead: (token: string, newsId: string, body: NewsReadRequest) =>
    request<unknown>({ ...POST, path: path`/hints/news/${newsId}/read`, token, body }),
  markJoinedSeen: (token: string, noticeId: string) =>
    request<unknown>({ ...POST, path: path`/hints/joined/${noticeId}/seen`, token }),

  reminders: (token: string) => request<AppRemindersResponse>({ path: '/reminders', token }),
  reminderAction: (token: string, deliveryId: string, body: AppReminderActionRequest) =>
    request<AppReminderActionResponse>({
      ...POST,
      path: path`/reminders/deliveries/${deliveryId}/action`,
      token,
      body,
    }),
  remindersMarkShown: (token: string, body: AppRemindersShownRequest) =>
    request<unknown>({ ...POST, path: '/reminders/deliveries/shown', token, body }),

  pushDeviceRegister: (token: string, body: PushDeviceRegisterRequest) =>
    request<unknown>({ ...POST, path: '/push/devices', token, body }),
  pushDeviceUnregister: (token: string, body: PushDeviceUnregisterRequest) =>
    request<unknown>({ ...POST, path: '/push/devices/delete', token, body }),
};
