/*
 * Declares the endpoints through which a person founds a family, signs in and out, confirms or
 * changes an email address and replaces a password. Handlers passed to `open` work without a
 * session and find the person by address, request key or the token of a letter, while handlers
 * passed to `member` receive the signed-in `me`. All of them read and write the same store, so a
 * row put by one call is what the next call finds. A letter's token or code is checked first, then
 * the letter is stored as used, and then the account changes or a session starts. Failures are
 * thrown as `Refusal` with an HTTP status and a message for the user.
 */
import {
  appActivityRequestSchema,
  appEnterRequestSchema,
  bindEmailRequestSchema,
  bindEmailResponseSchema,
  changeEmailRequestSchema,
  changeEmailResponseSchema,
  joinResponseSchema,
  loginRequestSchema,
  logoutRequestSchema,
  logoutResponseSchema,
  meResponseSchema,
  passwordChangeRequestSchema,
  passwordChangeResponseSchema,
  passwordResetCheckResponseSchema,
  passwordResetCheckSchema,
  passwordResetConfirmSchema,
  passwordResetRequestResponseSchema,
  passwordResetRequestSchema,
  registerRequestSchema,
  resendVerificationResponseSchema,
  verifyEmailCodeRequestSchema,
  verifyEmailRequestSchema,
  verifyEmailResponseSchema,
} from '@/contracts/auth';
import type { Endpoints } from './endpoints';
import { openLetter, sendLetter } from './letters';
import { addMember, consentNow, editProfile } from './newMember';
import { Refusal } from './refusal';
import type { MemberRow } from './rows';
import { hashPassword, isPassword, newId } from './secrets';
import type { Service } from './service';
import { endOtherSessions, signIn, whoIs } from './sessions';

/**
 * The window in which one member can get two confirmation letters through `sendConfirmation`, but
 * not a third.
 */
const RESEND_PAUSE_MS = 30_000;
/**
 * One text for the sign-in, confirmation and reset links, so the answer doesn't tell why a token
 * was turned down.
 */
const DEAD_LINK = 'Ссылка уже не действует — запроси новую';

export function accountEndpoints(service: Service, { open, member }: Endpoints) {
  const { store } = service;

  // Call this before an address is written to a member: login and reset take the first row found
  // by address, so they rely on there being just one.
  const refuseTaken = (email: string) => {
    if (store.members.where('email', email).length > 0) {
      throw new Refusal(409, 'На эту почту уже есть вход — войди или укажи другую');
    }
  };

  /** The letter with the code, but not one after another without a pause. */
  const sendConfirmation = (me: MemberRow) => {
    // Letters sent after this moment count as recent. Letters of other kinds are mapped to 0 below
    // and drop out, so a password reset doesn't delay a confirmation.
    const pauseFrom = service.now().getTime() - RESEND_PAUSE_MS;
    const recent = store.letters
      .where('memberId', me.id)
      .map((letter) => (letter.kind === 'verify' ? Date.parse(letter.sentAt) : 0))
      .filter((sentAt) => sentAt > pauseFrom);
    // The letter of the registration and one more may follow each other closely.
    const [first, second] = recent;
    if (first && second) {
      // The rest of the window for `first`: if it was sent 12 seconds ago, `first - pauseFrom` is
      // 18,000 ms and the wait is 18 seconds. Rounding up keeps the user from retrying a fraction
      // of a second too early.
      const waitSec = Math.ceil((first - pauseFrom) / 1000);
      throw new Refusal(429, 'Письмо уже в пути — подожди немного', waitSec);
    }
    sendLetter(service, 'verify', me);
  };

  open(
    'POST /auth/register',
    { body: registerRequestSchema, reply: joinResponseSchema },
    (call) => {
      const { email, password, familyName, displayName, aliases, colorKey, requestKey } = call.body;
      // A known request key means that the form was sent before. If the address and password match
      // the founder's, the call signs in to the existing account instead of creating a second
      // family. With the same address but another password it is refused with 409, and with a free
      // address it goes on as a new registration.
      const [founded] = store.families.where('requestKey', requestKey);
      const [founder] = founded ? store.members.ofFamily(founded.id) : [];
      if (founder) {
        if (founder.email !== email || !isPassword(password, founder.passwordHash))
          refuseTaken(email);
        else return signIn(service, founder.id);
      }
      refuseTaken(email);

      const familyId = newId();
      // A family's row carries its own id as `familyId` too. The request key is kept so that a
      // repeated form can be recognised.
      store.families.put({
        id: familyId,
        familyId,
        name: familyName,
        timezone: 'Europe/Moscow',
        createdAt: call.now.toISOString(),
        deletion: null,
        requestKey,
        rewardsStarted: false,
      });
      const me = addMember(
        service,
        familyId,
        {
          displayName,
          role: 'ADULT',
          email,
          emailLoginReady: true,
          aliases,
          colorKey: colorKey ?? 0,
        },
        { passwordHash: hashPassword(password), consent: consentNow(service) },
      );
      // The founder is signed in at once. Confirming the address can wait, as `signIn` here
      // doesn't depend on it.
      sendLetter(service, 'verify', me);
      return signIn(service, me.id);
    },
  );

  open('POST /auth/login', { body: loginRequestSchema, reply: joinResponseSchema }, ({ body }) => {
    const [me] = store.members.where('email', body.email);
    // An unknown address and a wrong password get the same answer, so it doesn't show which
    // addresses are registered.
    if (!me || !isPassword(body.password, me.passwordHash)) {
      throw new Refusal(403, 'Почта или пароль не подходят');
    }
    return signIn(service, me.id);
  });

  open(
    'POST /auth/app-enter',
    { body: appEnterRequestSchema, reply: joinResponseSchema },
    (call) => {
      const letter = openLetter(service, 'enter', call.body.token);
      if (!letter) throw new Refusal(404, DEAD_LINK);
      // Stored as used before the session starts, so that the link can't be followed for a second
      // one.
      store.letters.put({ ...letter, used: true });
      return signIn(service, letter.memberId);
    },
  );

  member('GET /auth/me', { reply: meResponseSchema }, ({ me }) => whoIs(service, me));

  member(
    'POST /auth/logout',
    { body: logoutRequestSchema, reply: logoutResponseSchema },
    ({ session, me, body }) => {
      // The push token comes from the request, so the device is removed only if it belongs to this
      // member. Without a token the session alone ends.
      const device = body.pushDeviceToken && store.devices.get(body.pushDeviceToken);
      if (device && device.memberId === me.id) store.devices.remove(device.id);
      store.sessions.remove(session.id);
      return { loggedOut: true } as const;
    },
  );

  member('POST /auth/logout-all', { reply: logoutResponseSchema }, ({ me }) => {
    // Includes the session that made this call, unlike a password change, which keeps it.
    for (const { id } of store.sessions.where('memberId', me.id)) store.sessions.remove(id);
    for (const { id } of store.devices.where('memberId', me.id)) store.devices.remove(id);
    return { loggedOut: true } as const;
  });

  // The body is checked against its schema, but nothing is stored or returned.
  member('POST /auth/activity', { body: appActivityRequestSchema }, () => undefined);

  // The address

  const confirm = (me: MemberRow) => {
    editProfile(service, me, { emailVerified: true });
    return { verified: true } as const;
  };

  open(
    'POST /auth/email/verify',
    { body: verifyEmailRequestSchema, reply: verifyEmailResponseSchema },
    ({ body }) => {
      const letter = openLetter(service, 'verify', body.token);
      const me = letter && store.members.get(letter.memberId);
      // The letter must have gone to the address that the member has now. After a change from a@
      // to b@, the link sent to a@ proves nothing about b@.
      if (!letter || !me || letter.to !== me.email) throw new Refusal(400, DEAD_LINK);
      store.letters.put({ ...letter, used: true });
      return confirm(me);
    },
  );

  member(
    'POST /auth/email/verify-code',
    { body: verifyEmailCodeRequestSchema, reply: verifyEmailResponseSchema },
    ({ me, body, now }) => {
      // The code is looked up among this member's own letters, so a code sent to somebody else
      // doesn't match.
      const letter = store.letters
        .where('memberId', me.id)
        .find((one) => one.kind === 'verify' && !one.used && one.to === me.email);
      // Without a matching letter the left side is `undefined`, which differs from the code sent,
      // so this case is refused here too. A letter that expires exactly now has already expired.
      if (letter?.code !== body.code || new Date(letter.expiresAt) <= now) {
        throw new Refusal(400, 'Код не подошёл — проверь последнее письмо');
      }
      store.letters.put({ ...letter, used: true });
      return confirm(me);
    },
  );

  member('POST /auth/email/resend', { reply: resendVerificationResponseSchema }, ({ me }) => {
    if (!me.email) throw new Refusal(400, 'Сначала укажи почту');
    sendConfirmation(me);
    return { sent: true } as const;
  });

  member(
    'POST /auth/email/change',
    { body: changeEmailRequestSchema, reply: changeEmailResponseSchema },
    ({ me, body }) => {
      // The member's own row would count as taken, so the check is skipped when the address stays
      // the same.
      if (body.email !== me.email) refuseTaken(body.email);
      // The letter is made from the edited row, so it goes to the new address. Passing `me` would
      // send it to the old one.
      sendConfirmation(editProfile(service, me, { email: body.email, emailVerified: false }));
      return { changed: true } as const;
    },
  );

  member(
    'POST /auth/email/bind',
    { body: bindEmailRequestSchema, reply: bindEmailResponseSchema },
    ({ me, body }) => {
      // Only for a member who has no password yet. Replacing an existing one takes the current
      // password or a reset link.
      if (me.passwordHash) throw new Refusal(409, 'Вход по почте уже настроен');
      if (body.email !== me.email) refuseTaken(body.email);
      const bound = editProfile(service, me, {
        email: body.email,
        emailVerified: false,
        emailLoginReady: true,
      });
      // `put` hands back the stored row, so the letter is made from a member with both the new
      // address and the password.
      sendConfirmation(store.members.put({ ...bound, passwordHash: hashPassword(body.password) }));
      return { bound: true } as const;
    },
  );

  // The password

  open(
    'POST /auth/password/reset-request',
    { body: passwordResetRequestSchema, reply: passwordResetRequestResponseSchema },
    ({ body }) => {
      const [me] = store.members.where('email', body.email);
      // Members without a password get no letter, and the answer is the same for them.
      if (me?.passwordHash) sendLetter(service, 'reset', me);
      // The same for unknown addresses: nobody learns who is registered.
      return { requested: true } as const;
    },
  );

  // Checking doesn't mark the letter as used, so the same link can still set the password
  // afterwards.
  open(
    'POST /auth/password/reset-check',
    { body: passwordResetCheckSchema, reply: passwordResetCheckResponseSchema },
    ({ body }) => ({ valid: openLetter(service, 'reset', body.token) !== undefined }),
  );

  open(
    'POST /auth/password/reset-confirm',
    { body: passwordResetConfirmSchema, reply: joinResponseSchema },
    ({ body }) => {
      const letter = openLetter(service, 'reset', body.token);
      const me = letter && store.members.get(letter.memberId);
      if (!letter || !me) throw new Refusal(400, DEAD_LINK);
      store.letters.put({ ...letter, used: true });
      store.members.put({ ...me, passwordHash: hashPassword(body.password) });
      // Ends the sessions before `signIn` opens a new one. In the other order, the new session
      // would be among those ended, as `null` names none to keep.
      endOtherSessions(service, me.id, null);
      return signIn(service, me.id);
    },
  );

  member(
    'POST /auth/password/change',
    { body: passwordChangeRequestSchema, reply: passwordChangeResponseSchema },
    ({ me, session, body }) => {
      if (!isPassword(body.currentPassword, me.passwordHash)) {
        throw new Refusal(403, 'Текущий пароль не подошёл');
      }
      store.members.put({ ...me, passwordHash: hashPassword(body.newPassword) });
      // The session that made the change is kept, so this device stays signed in.
      endOtherSessions(service, me.id, session.id);
      return { changed: true } as const;
    },
  );
}
