import type {
  appReminderActionRequestSchema,
  appReminderActionResponseSchema,
  appRemindersResponseSchema,
  appRemindersShownRequestSchema,
} from '@/contracts/appReminders';
import type { hintsQuerySchema, newsReadRequestSchema } from '@/contracts/hints';
import type {
  pushDeviceRegisterRequestSchema,
  pushDeviceUnregisterRequestSchema,
} from '@/contracts/push';
import { path, query } from './path';
import { request } from './transport';
import type { Body, Reply } from './wire';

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
  hints: (token: string, about: Body<typeof hintsQuerySchema>) =>
    request<ServerHints>({ path: `/hints${query(about)}`, token }),
  markNewsRead: (token: string, newsId: string, body: Body<typeof newsReadRequestSchema>) =>
    request<unknown>({ ...POST, path: path`/hints/news/${newsId}/read`, token, body }),
  markJoinedSeen: (token: string, noticeId: string) =>
    request<unknown>({ ...POST, path: path`/hints/joined/${noticeId}/seen`, token }),

  reminders: (token: string) =>
    request<Reply<typeof appRemindersResponseSchema>>({ path: '/reminders', token }),
  reminderAction: (
    token: string,
    deliveryId: string,
    body: Body<typeof appReminderActionRequestSchema>,
  ) =>
    request<Reply<typeof appReminderActionResponseSchema>>({
      ...POST,
      path: path`/reminders/deliveries/${deliveryId}/action`,
      token,
      body,
    }),
  remindersMarkShown: (token: string, body: Body<typeof appRemindersShownRequestSchema>) =>
    request<unknown>({ ...POST, path: '/reminders/deliveries/shown', token, body }),

  pushDeviceRegister: (token: string, body: Body<typeof pushDeviceRegisterRequestSchema>) =>
    request<unknown>({ ...POST, path: '/push/devices', token, body }),
  pushDeviceUnregister: (token: string, body: Body<typeof pushDeviceUnregisterRequestSchema>) =>
    request<unknown>({ ...POST, path: '/push/devices/delete', token, body }),
};
