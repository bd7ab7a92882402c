/*
 * Lets members confirm, change and add the e-mail address they sign in with. Changing or binding
 * an address stores it as unconfirmed and sends a letter to it. The letter's link or its code then
 * leads to the same `confirm`, the link without a session and the code within one. Requests for
 * letters go through `sendConfirmation`, which limits how often they are sent.
 */
import {
  bindEmailRequestSchema,
  bindEmailResponseSchema,
  changeEmailRequestSchema,
  changeEmailResponseSchema,
  resendVerificationResponseSchema,
  verifyEmailCodeRequestSchema,
  verifyEmailRequestSchema,
  verifyEmailResponseSchema,
} from '@/contracts/auth';
import type { Endpoints } from '../endpoints';
import { endOwnCodes } from '../members/codes';
import { editProfile } from '../members/newMember';
import { Refusal } from '../store/refusal';
import type { MemberRow } from '../store/rows';
import { hashPassword } from '../store/secrets';
import type { Service } from '../store/service';
import { confirmedBy, followLink, sendLetter } from './letters';

const RESEND_PAUSE_MS = 30_000;

/** Doesn't tell whose family it is: a stranger could find out who belongs to which. */
export function refuseTakenAddress(
  { store }: Service,
  email: string,
  way = ', возможно в другой семье — укажи другую',
) {
  // The member's own row would match as well, so the callers here skip this check when the address
  // stays the same.
  if (store.members.where('email', email).length > 0) {
    throw new Refusal(409, `На эту почту уже есть вход${way}`);
  }
}

export function emailAddressEndpoints(service: Service, { open, member }: Endpoints) {
  const { store } = service;

  /** Sends the letter with the code, but not too many in a short time. */
  const sendConfirmation = (me: MemberRow) => {
    const pauseFrom = service.now().getTime() - RESEND_PAUSE_MS;
    // Letters of other kinds become 0, which is far outside the window, so only confirmation
    // letters count.
    const recent = store.letters
      .where('memberId', me.id)
      .map((letter) => (letter.kind === 'verify' ? Date.parse(letter.sentAt) : 0))
      .filter((sentAt) => sentAt > pauseFrom);
    // One more letter may follow that of the registration at once.
    const [first, second] = recent;
    if (first && second) {
      // The wait lasts until `first` leaves the window. If it was sent 10 seconds ago, it is 20
      // seconds past `pauseFrom`, so the answer is 20.
      const waitSec = Math.ceil((first - pauseFrom) / 1000);
      throw new Refusal(429, 'Письмо уже в пути — подожди немного', waitSec);
    }
    sendLetter(service, 'verify', me);
  };

  const confirm = (me: MemberRow) => {
    editProfile(service, me, { emailVerified: true });
    endOwnCodes(service, me.id);
    return { verified: true } as const;
  };

  // `confirmedBy` goes first because a link may be opened twice, or after its code was typed in.
  // By then the letter is used up and `followLink` would refuse, although the address is
  // confirmed.
  open(
    'POST /auth/email/verify',
    { body: verifyEmailRequestSchema, reply: verifyEmailResponseSchema },
    ({ body: { token } }) =>
      confirm(confirmedBy(service, token) ?? followLink(service, 'verify', token)),
  );

  member(
    'POST /auth/email/verify-code',
    { body: verifyEmailCodeRequestSchema, reply: verifyEmailResponseSchema },
    ({ me, body, now }) => {
      // Once the address is confirmed, whatever code is sent gets the same success.
      if (me.profile.emailVerified) return { verified: true } as const;
      // Only an unused letter to the present address counts, so a code sent to a former address
      // can't confirm the new one.
      const letter = store.letters
        .where('memberId', me.id)
        .find((one) => one.kind === 'verify' && !one.used && one.to === me.email);
      // Without such a letter the left side is undefined, which differs from the code, so this
      // case is refused here too. A letter is already too old at the very moment of `expiresAt`.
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
      if (body.email !== me.email) refuseTakenAddress(service, body.email);
      // The letter takes its recipient from the row it is given, so it needs the edited one: `me`
      // still has the old address. Sending the same address again also makes it unconfirmed.
      sendConfirmation(editProfile(service, me, { email: body.email, emailVerified: false }));
      return { changed: true } as const;
    },
  );

  member(
    'POST /auth/email/bind',
    { body: bindEmailRequestSchema, reply: bindEmailResponseSchema },
    ({ me, body }) => {
      // Binding is for members without a password; those who have one use the change endpoint.
      if (me.passwordHash) throw new Refusal(409, 'Вход по почте уже настроен');
      if (body.email !== me.email) refuseTakenAddress(service, body.email);
      const bound = editProfile(service, me, {
        email: body.email,
        emailVerified: false,
        emailLoginReady: true,
      });
      endOwnCodes(service, me.id);
      // The hash is added to `bound`, not to `me`, which would put the old address and flags back.
      sendConfirmation(store.members.put({ ...bound, passwordHash: hashPassword(body.password) }));
      return { bound: true } as const;
    },
  );
}
