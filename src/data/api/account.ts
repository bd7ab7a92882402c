import type {
  AppActivityRequest,
  AppEnterRequest,
  AuthSession,
  BindEmailRequest,
  ChangeEmailRequest,
  InviteCheckRequest,
  InviteCheckResult,
  JoinRequest,
  LoginRequest,
  LogoutRequest,
  MeResponse,
  PasswordChangeRequest,
  PasswordResetCheckRequest,
  PasswordResetCheckResponse,
  PasswordResetConfirmRequest,
  PasswordResetRequest,
  RegisterRequest,
  VerifyEmailCodeRequest,
  VerifyEmailRequest,
} from '@/contracts/auth';
import type {
  AskToJoinRequest,
  ChildEnterRequest,
  ChildJoinCreated,
  ChildJoinStatus,
  ChildJoinStatusRequest,
} from '@/contracts/childJoin';
import type { FunnelStepQuery, UsageEventsRequest } from '@/contracts/usage';
import { query } from './path';
import { request } from './transport';

const POST = { method: 'POST' } as const;

/** Getting in, getting out, and the member's e-mail address and password. */
export const account = {
  join: (body: JoinRequest) => request<AuthSession>({ ...POST, path: '/auth/join', body }),
  checkInvite: (body: InviteCheckRequest) =>
    request<InviteCheckResult>({ ...POST, path: '/auth/invites/check', body }),
  joinChild: (body: ChildEnterRequest) =>
    request<AuthSession>({ ...POST, path: '/auth/join-child', body }),
  requestChildJoin: (body: AskToJoinRequest) =>
    request<ChildJoinCreated>({ ...POST, path: '/auth/child-requests', body }),
  childJoinStatus: (body: ChildJoinStatusRequest) =>
    request<ChildJoinStatus>({ ...POST, path: '/auth/child-requests/status', body }),

  register: (body: RegisterRequest) =>
    request<AuthSession>({ ...POST, path: '/auth/register', body }),
  login: (body: LoginRequest) => request<AuthSession>({ ...POST, path: '/auth/login', body }),
  appEnter: (body: AppEnterRequest) =>
    request<AuthSession>({ ...POST, path: '/auth/app-enter', body }),

  requestPasswordReset: (body: PasswordResetRequest) =>
    request<unknown>({ ...POST, path: '/auth/password/reset-request', body }),
  checkPasswordReset: (body: PasswordResetCheckRequest) =>
    request<PasswordResetCheckResponse>({ ...POST, path: '/auth/password/reset-check', body }),
  confirmPasswordReset: (body: PasswordResetConfirmRequest) =>
    request<AuthSession>({ ...POST, path: '/auth/password/reset-confirm', body }),
  verifyEmail: (body: VerifyEmailRequest) =>
    request<unknown>({ ...POST, path: '/auth/email/verify', body }),

  me: (token: string) =>
    request<MeResponse>({
      path: '/auth/me',
      token,
      isWhole: ({ member, family }) => Boolean(member && family),
    }),
  logout: (token: string, body: LogoutRequest = {}) =>
    request<unknown>({
      ...POST,
      path: '/auth/logout',
      token,
      body: body.pushEndpoint || body.pushDeviceToken ? body : undefined,
    }),
  logoutAll: (token: string) => request<unknown>({ ...POST, path: '/auth/logout-all', token }),

  bindEmail: (token: string, body: BindEmailRequest) =>
    request<unknown>({ ...POST, path: '/auth/email/bind', token, body }),
  changeEmail: (token: string, body: ChangeEmailRequest) =>
    request<unknown>({ ...POST, path: '/auth/email/change', token, body }),
  changePassword: (token: string, body: PasswordChangeRequest) =>
    request<unknown>({ ...POST, path: '/auth/password/change', token, body }),
  resendVerification: (token: string) =>
    request<unknown>({ ...POST, path: '/auth/email/resend', token }),
  verifyEmailCode: (token: string, body: VerifyEmailCodeRequest) =>
    request<unknown>({ ...POST, path: '/auth/email/verify-code', token, body }),

  appActivity: (token: string, body: AppActivityRequest) =>
    request<unknown>({ ...POST, path: '/auth/activity', token, body }),
  usageEvents: (token: string, body: UsageEventsRequest) =>
    request<unknown>({ ...POST, path: '/usage/events', token, body }),
  funnelStep: (step: FunnelStepQuery) =>
    request<unknown>({ ...POST, path: `/usage/step${query(step)}` }),
};
