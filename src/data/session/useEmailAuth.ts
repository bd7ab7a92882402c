/*
 * Turns credentials into sessions and keeps the member's login details up to date. Registration,
 * login, password reset and app tokens each get an answer from the service and hand it to
 * `accept`. Changes to the e-mail address go through `change`, together with the fields they
 * alter, while the remaining requests only need the session token.
 */
import type { AuthSession } from '@/contracts/auth';
import type { FamilyMember } from '@/contracts/members';
import { noteProductRegistration } from '../analytics/product';
import { api } from '../api';
import { clientPlatform } from '../platform/client';
import type { Session } from './createSession';
import { withSelf } from './me';

/** Everything that needs an e-mail address and a password. Both are sent as they were typed. */
export function useEmailAuth(
  { change, requireSessionToken: requireToken }: Pick<Session, 'change' | 'requireSessionToken'>,
  accept: (answer: AuthSession) => Promise<void>,
) {
  // The answer isn't looked at: the member's new fields come from `news`, so each caller has to
  // name all that its request alters.
  const changeLogin = async (
    send: (token: string) => Promise<unknown>,
    news: Partial<FamilyMember>,
  ) => {
    await change(send, withSelf(news));
  };

  return {
    async registerWithEmail(
      email: string,
      password: string,
      familyName: string,
      displayName: string,
      requestKey: string,
      colorKey?: number,
      aliases: string[] = [],
    ) {
      const answer = await api.register({
        email,
        password,
        familyName,
        displayName,
        colorKey,
        aliases: aliases.length ? aliases : undefined,
        requestKey,
        consentGranted: true,
        source: 'web_email',
        platform: clientPlatform(),
      });
      // Noted before `accept`, so a registration counts even if accepting the session fails. A
      // refused one gets to neither.
      noteProductRegistration(answer.member.id, 'email');
      await accept(answer);
    },
    loginWithEmail: async (email: string, password: string) =>
      accept(await api.login({ email, password })),
    resetPassword: async (token: string, password: string) =>
      accept(await api.confirmPasswordReset({ token, password })),
    enterWithAppToken: async (token: string) => accept(await api.appEnter({ token })),

    // The address is sent as typed, but the member gets it in lower case: "Anna" becomes "anna".
    // It counts as unconfirmed until `verifyEmailCode` succeeds.
    bindEmail: (email: string, password: string) =>
      changeLogin((token) => api.bindEmail(token, { email, password }), {
        email: email.toLowerCase(),
        emailVerified: false,
        emailLoginReady: true,
      }),
    changeEmail: (email: string) =>
      changeLogin((token) => api.changeEmail(token, { email }), {
        email: email.toLowerCase(),
        emailVerified: false,
      }),
    async changePassword(currentPassword: string, newPassword: string) {
      await api.changePassword(await requireToken(), { currentPassword, newPassword });
    },
    async resendVerification() {
      await api.resendVerification(await requireToken());
    },
    verifyEmailCode: (body: { code: string }) =>
      changeLogin((token) => api.verifyEmailCode(token, body), { emailVerified: true }),
  };
}
