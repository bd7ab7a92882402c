/*
 * Changes a password in two ways: by a link from a letter for those who have forgotten it, or by
 * the current password within a session. The first takes three steps: a request sends the letter,
 * a check tells whether its link still works, and the confirmation uses the link up and signs the
 * member in. Both ways store only a hash and then end the member's other sessions.
 */
import {
  joinResponseSchema,
  passwordChangeRequestSchema,
  passwordChangeResponseSchema,
  passwordResetCheckResponseSchema,
  passwordResetCheckSchema,
  passwordResetConfirmSchema,
  passwordResetRequestResponseSchema,
  passwordResetRequestSchema,
} from '@/contracts/auth';
import type { Endpoints } from '../endpoints';
import { endOtherSessions, signIn } from '../members/sessions';
import { Refusal } from '../store/refusal';
import { hashPassword, isPassword } from '../store/secrets';
import type { Service } from '../store/service';
import { followLink, isLinkOpen, sendLetter } from './letters';

export function passwordEndpoints(service: Service, { open, member }: Endpoints) {
  const { store } = service;

  open(
    'POST /auth/password/reset-request',
    { body: passwordResetRequestSchema, reply: passwordResetRequestResponseSchema },
    ({ body }) => {
      const [me] = store.members.where('email', body.email);
      // A member who has never set a password gets no letter, since there is nothing to reset.
      if (me?.passwordHash) sendLetter(service, 'reset', me);
      // The same response for unknown addresses, so that nobody learns who is registered.
      return { requested: true } as const;
    },
  );

  open(
    'POST /auth/password/reset-check',
    { body: passwordResetCheckSchema, reply: passwordResetCheckResponseSchema },
    ({ body }) => ({ valid: isLinkOpen(service, 'reset', body.token) }),
  );

  // The old sessions must end before `signIn`, or the new one would end with them.
  open(
    'POST /auth/password/reset-confirm',
    { body: passwordResetConfirmSchema, reply: joinResponseSchema },
    ({ body }) => {
      // Throws for a used, expired or unknown link, before anything is changed. It also marks the
      // letter as used, so the same link can't set a second password.
      const me = followLink(service, 'reset', body.token);
      store.members.put({ ...me, passwordHash: hashPassword(body.password) });
      // Here null stands where the other handler names a session to keep: the request comes
      // without one.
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
      // The session that made the change stays, so the member isn't signed out on this device.
      endOtherSessions(service, me.id, session.id);
      return { changed: true } as const;
    },
  );
}
