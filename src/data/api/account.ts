import type {
  AuthSession,
  appActivityRequestSchema,
  appEnterRequestSchema,
  bindEmailRequestSchema,
  changeEmailRequestSchema,
  InviteCheckResult,
  inviteCheckRequestSchema,
  joinRequestSchema,
  loginRequestSchema,
  logoutRequestSchema,
  MeResponse,
  passwordChangeRequestSchema,
  passwordResetCheckResponseSchema,
  passwordResetCheckSchema,
  passwordResetConfirmSchema,
  passwordResetRequestSchema,
  registerRequestSchema,
  verifyEmailCodeRequestSchema,
  verifyEmailRequestSchema,
} from '@/contracts/auth';
import type {
  ChildJoinCreated,
  ChildJoinStatus,
  childEnterRequestSchema,
  childJoinRequestSchema,
  childJoinStatusRequestSchema,
} from '@/contracts/childJoin';
import type { funnelStepQuerySchema, usageEventsRequestSchema } from '@/contracts/usage';
import { query } from './path';
import { request } from './transport';
import type { Body, Reply } from './wire';

const POST = { method: 'POST' } as const;

/** Getting in, getting out, and the member's e-mail address and password. */
export const account = {
  join: (body: Body<typeof joinRequestSchema>) =>
    request<AuthSession>({ ...POST, path: '/auth/join', body }),
  checkInvite: (body: Body<typeof inviteCheckRequestSchema>) =>
    request<InviteCheckResult>({ ...POST, path: '/auth/invites/check', body }),
  joinChild: (body: Body<typeof childEnterRequestSchema>) =>
    request<AuthSession>({ ...POST, path: '/auth/join-child', body }),
  requestChildJoin: (body: Body<typeof childJoinRequestSchema>) =>
    request<ChildJoinCreated>({ ...POST, path: '/auth/child-requests', body }),
  childJoinStatus: (body: Body<typeof childJoinStatusRequestSchema>) =>
    request<ChildJoinStatus>({ ...POST, path: '/auth/child-requests/status', body }),

  register: (body: Body<typeof registerRequestSchema>) =>
    request<AuthSession>({ ...POST, path: '/auth/register', body }),
  login: (body: Body<typeof loginRequestSchema>) =>
    request<AuthSession>({ ...POST, path: '/auth/login', body }),
  appEnter: (body: Body<typeof appEnterRequestSchema>) =>
    request<AuthSession>({ ...POST, path: '/auth/app-enter', body }),

  requestPasswordReset: (body: Body<typeof passwordResetRequestSchema>) =>
    request<unknown>({ ...POST, path: '/auth/password/reset-request', body }),
  checkPasswordReset: (body: Body<typeof passwordResetCheckSchema>) =>
    request<Reply<typeof passwordResetCheckResponseSchema>>({
      ...POST,
      path: '/auth/password/reset-check',
      body,
    }),
  confirmPasswordReset: (body: Body<typeof passwordResetConfirmSchema>) =>
    request<AuthSession>({ ...POST, path: '/auth/password/reset-confirm', body }),
  verifyEmail: (body: Body<typeof verifyEmailRequestSchema>) =>
    request<unknown>({ ...POST, path: '/auth/email/verify', body }),

  me: (token: string) => request<MeResponse>({ path: '/auth/me', token }),
  logout: (token: string, body: Body<typeof logoutRequestSchema> = {}) =>
    request<unknown>({
      ...POST,
      path: '/auth/logout',
      token,
      body: body.pushEndpoint || body.pushDeviceToken ? body : undefined,
    }),
  logoutAll: (token: string) => request<unknown>({ ...POST, path: '/auth/logout-all', token }),

  bindEmail: (token: string, body: Body<typeof bindEmailRequestSchema>) =>
    request<unknown>({ ...POST, path: '/auth/email/bind', token, body }),
  changeEmail: (token: string, body: Body<typeof changeEmailRequestSchema>) =>
    request<unknown>({ ...POST, path: '/auth/email/change', token, body }),
  changePassword: (token: string, body: Body<typeof passwordChangeRequestSchema>) =>
    request<unknown>({ ...POST, path: '/auth/password/change', token, body }),
  resendVerification: (token: string) =>
    request<unknown>({ ...POST, path: '/auth/email/resend', token }),
  verifyEmailCode: (token: string, body: Body<typeof verifyEmailCodeRequestSchema>) =>
    request<unknown>({ ...POST, path: '/auth/email/verify-code', token, body }),

  appActivity: (token: string, body: Body<typeof appActivityRequestSchema>) =>
    request<unknown>({ ...POST, path: '/auth/activity', token, body }),
  usageEvents: (token: string, body: Body<typeof usageEventsRequestSchema>) =>
    request<unknown>({ ...POST, path: '/usage/events', token, body }),
  funnelStep: (step: Body<typeof funnelStepQuerySchema>) =>
    request<unknown>({ ...POST, path: `/usage/step${query(step)}` }),
};
