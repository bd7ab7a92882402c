import type * as contracts from '@/contracts';
import type {
  AuthSession,
  ChildJoinCreated,
  ChildJoinStatus,
  InviteCheckResult,
  MeResponse,
} from '@/contracts';
import { query } from './path';
import { request } from './transport';
import type { Body, Reply } from './wire';

const POST = { method: 'POST' } as const;

/** Getting in, getting out, and the member's e-mail address and password. */
export const account = {
  join: (body: Body<typeof contracts.joinRequestSchema>) =>
    request<AuthSession>({ ...POST, path: '/auth/join', body }),
  checkInvite: (body: Body<typeof contracts.inviteCheckRequestSchema>) =>
    request<InviteCheckResult>({ ...POST, path: '/auth/invites/check', body }),
  joinChild: (body: Body<typeof contracts.childEnterRequestSchema>) =>
    request<AuthSession>({ ...POST, path: '/auth/join-child', body }),
  requestChildJoin: (body: Body<typeof contracts.childJoinRequestSchema>) =>
    request<ChildJoinCreated>({ ...POST, path: '/auth/child-requests', body }),
  childJoinStatus: (body: Body<typeof contracts.childJoinStatusRequestSchema>) =>
    request<ChildJoinStatus>({ ...POST, path: '/auth/child-requests/status', body }),

  register: (body: Body<typeof contracts.registerRequestSchema>) =>
    request<AuthSession>({ ...POST, path: '/auth/register', body }),
  login: (body: Body<typeof contracts.loginRequestSchema>) =>
    request<AuthSession>({ ...POST, path: '/auth/login', body }),
  appEnter: (body: Body<typeof contracts.appEnterRequestSchema>) =>
    request<AuthSession>({ ...POST, path: '/auth/app-enter', body }),

  requestPasswordReset: (body: Body<typeof contracts.passwordResetRequestSchema>) =>
    request<unknown>({ ...POST, path: '/auth/password/reset-request', body }),
  checkPasswordReset: (body: Body<typeof contracts.passwordResetCheckSchema>) =>
    request<Reply<typeof contracts.passwordResetCheckResponseSchema>>({
      ...POST,
      path: '/auth/password/reset-check',
      body,
    }),
  confirmPasswordReset: (body: Body<typeof contracts.passwordResetConfirmSchema>) =>
    request<AuthSession>({ ...POST, path: '/auth/password/reset-confirm', body }),
  verifyEmail: (body: Body<typeof contracts.verifyEmailRequestSchema>) =>
    request<unknown>({ ...POST, path: '/auth/email/verify', body }),

  me: (token: string) => request<MeResponse>({ path: '/auth/me', token }),
  logout: (token: string, body: Body<typeof contracts.logoutRequestSchema> = {}) =>
    request<unknown>({
      ...POST,
      path: '/auth/logout',
      token,
      body: body.pushEndpoint || body.pushDeviceToken ? body : undefined,
    }),
  logoutAll: (token: string) => request<unknown>({ ...POST, path: '/auth/logout-all', token }),

  bindEmail: (token: string, body: Body<typeof contracts.bindEmailRequestSchema>) =>
    request<unknown>({ ...POST, path: '/auth/email/bind', token, body }),
  changeEmail: (token: string, body: Body<typeof contracts.changeEmailRequestSchema>) =>
    request<unknown>({ ...POST, path: '/auth/email/change', token, body }),
  changePassword: (token: string, body: Body<typeof contracts.passwordChangeRequestSchema>) =>
    request<unknown>({ ...POST, path: '/auth/password/change', token, body }),
  resendVerification: (token: string) =>
    request<unknown>({ ...POST, path: '/auth/email/resend', token }),
  verifyEmailCode: (token: string, body: Body<typeof contracts.verifyEmailCodeRequestSchema>) =>
    request<unknown>({ ...POST, path: '/auth/email/verify-code', token, body }),

  appActivity: (token: string, body: Body<typeof contracts.appActivityRequestSchema>) =>
    request<unknown>({ ...POST, path: '/auth/activity', token, body }),
  usageEvents: (token: string, body: Body<typeof contracts.usageEventsRequestSchema>) =>
    request<unknown>({ ...POST, path: '/usage/events', token, body }),
  funnelStep: (step: Body<typeof contracts.funnelStepQuerySchema>) =>
    request<unknown>({ ...POST, path: `/usage/step${query(step)}` }),
};
