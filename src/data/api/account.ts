/*
 * Maps each account operation to one HTTP request: its path, its body, the member's token where
 * there is one, and the name of the expected answer. Everything goes through `request`, and
 * nothing is caught here, so a failure reaches the caller. Calls made before sign-in take no
 * token; those that answer with `session` are the ways to become signed in. The usage reports of
 * the analytics code are sent from here, too.
 */
import type {
  AppActivityRequest,
  AppEnterRequest,
  BindEmailRequest,
  ChangeEmailRequest,
  InviteCheckRequest,
  JoinRequest,
  LoginRequest,
  LogoutRequest,
  PasswordChangeRequest,
  PasswordResetCheckRequest,
  PasswordResetConfirmRequest,
  PasswordResetRequest,
  RegisterRequest,
  VerifyEmailCodeRequest,
  VerifyEmailRequest,
} from '@/contracts/auth';
import type {
  AskToJoinRequest,
  ChildEnterRequest,
  ChildJoinGrownUp,
  ChildJoinStatusRequest,
} from '@/contracts/childJoin';
import type { FunnelStepQuery, UsageEventsRequest } from '@/contracts/usage';
import { query } from './path';
import { request } from './transport';

/**
 * `as const` keeps the type of `method` as the literal `'POST'` when this is spread into a
 * request; otherwise it would widen to `string`.
 */
const POST = { method: 'POST' } as const;

/** Sign-in and sign-out, and the member's e-mail address and password. */
export const account = {
  join: (body: JoinRequest) => request({ ...POST, path: '/auth/join', body, answer: 'session' }),
  checkInvite: (body: InviteCheckRequest) =>
    request({ ...POST, path: '/auth/invites/check', body, answer: 'invite' }),
  joinChild: (body: ChildEnterRequest) =>
    request({ ...POST, path: '/auth/join-child', body, answer: 'session' }),
  // A child who asks to join gets a `joinRequest`, not a session; `childJoinStatus` then asks what
  // became of it.
  requestChildJoin: (body: AskToJoinRequest) =>
    request({ ...POST, path: '/auth/child-requests', body, answer: 'joinRequest' }),
  childJoinStatus: (body: ChildJoinStatusRequest) =>
    request({ ...POST, path: '/auth/child-requests/status', body, answer: 'joinStatus' }),
  sayGrownUp: (body: ChildJoinGrownUp) =>
    request({ ...POST, path: '/auth/child-requests/grown-up', body, isOptional: true }),

  register: (body: RegisterRequest) =>
    request({ ...POST, path: '/auth/register', body, answer: 'session' }),
  login: (body: LoginRequest) => request({ ...POST, path: '/auth/login', body, answer: 'session' }),
  appEnter: (body: AppEnterRequest) =>
    request({ ...POST, path: '/auth/app-enter', body, answer: 'session' }),

  // The reset takes three calls without a token: request, check, confirm. Only the last one
  // answers with a session.
  requestPasswordReset: (body: PasswordResetRequest) =>
    request({ ...POST, path: '/auth/password/reset-request', body }),
  checkPasswordReset: (body: PasswordResetCheckRequest) =>
    request({ ...POST, path: '/auth/password/reset-check', body, answer: 'passwordReset' }),
  confirmPasswordReset: (body: PasswordResetConfirmRequest) =>
    request({ ...POST, path: '/auth/password/reset-confirm', body, answer: 'session' }),
  // Works without a token, so it can be used while signed out; `verifyEmailCode` needs the
  // signed-in member's token.
  verifyEmail: (body: VerifyEmailRequest) => request({ ...POST, path: '/auth/email/verify', body }),

  // The only request here that doesn't spread `POST`, so it names no method.
  me: (token: string) => request({ path: '/auth/me', token, answer: 'me' }),
  // The body is sent only if it names a push endpoint or a device token. `logout(token)` has the
  // default `{}`, which becomes `undefined`, so no empty object is sent.
  logout: (token: string, body: LogoutRequest = {}) =>
    request({
      ...POST,
      path: '/auth/logout',
      token,
      body: body.pushEndpoint || body.pushDeviceToken ? body : undefined,
    }),
  logoutAll: (token: string) => request({ ...POST, path: '/auth/logout-all', token }),

  bindEmail: (token: string, body: BindEmailRequest) =>
    request({ ...POST, path: '/auth/email/bind', token, body }),
  changeEmail: (token: string, body: ChangeEmailRequest) =>
    request({ ...POST, path: '/auth/email/change', token, body }),
  // Expects no answer, unlike `confirmPasswordReset`, so the caller gets no new session from it.
  changePassword: (token: string, body: PasswordChangeRequest) =>
    request({ ...POST, path: '/auth/password/change', token, body }),
  resendVerification: (token: string) => request({ ...POST, path: '/auth/email/resend', token }),
  verifyEmailCode: (token: string, body: VerifyEmailCodeRequest) =>
    request({ ...POST, path: '/auth/email/verify-code', token, body }),

  appActivity: (token: string, body: AppActivityRequest) =>
    request({ ...POST, path: '/auth/activity', token, body }),
  // Needs the token of the member whose events these are; a caller that waits before sending has
  // to make sure that this member is still signed in.
  usageEvents: (token: string, body: UsageEventsRequest) =>
    request({ ...POST, path: '/usage/events', token, body }),
  // Has no token because the visitor isn't signed in yet; the `visitorId` in the step ties the
  // steps together. The step travels in the path, not in a body.
  funnelStep: (step: FunnelStepQuery) => request({ ...POST, path: `/usage/step${query(step)}` }),
};
