// Fixed values of sign-in, invites and family deletion. Nothing here may import schemas: the app
// reads some of these values at start-up, and building schemas is slow.

export const INVITE_CODE_LENGTH = 6;
/** How many people can join with one family invite. */
export const FAMILY_INVITE_MAX_USES = 5;
export const EMAIL_CODE_LENGTH = 6;
export const PASSWORD_MIN_LENGTH = 8;
/** The token in a link sent by e-mail. */
export const ISSUED_EMAIL_TOKEN = /^[A-Za-z0-9_-]{43}$/;
/**
 * The app recognises these texts word for word, to tell why the session ended. Don't reword them.
 */
export const SESSION_ENDED_BY_PASSWORD = 'Пароль сменили — войди заново';
export const REMOVED_FROM_FAMILY = 'Тебя убрали из этой семьи';

/** How long a scheduled family deletion can still be cancelled. */
export const FAMILY_DELETION_WINDOW_MS = 86_400_000;
export const LAST_MEMBER_LEAVE_MESSAGE =
  'Ты последний в семье. Чтобы убрать её данные, запусти удаление семьи — на отмену будет 24 часа';
export const LAST_ADULT_LEAVE_MESSAGE =
  'Ты последний взрослый в семье: дети останутся без взрослых. Вместо этого запусти удаление семьи — на отмену будет 24 часа';
