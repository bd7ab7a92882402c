import { Hono } from 'hono';
import { html } from 'hono/html';
import { MS_PER_HOUR } from '@/contracts/rules/zonedTime';
import { endLinks } from '../members/codes';
import { Refusal } from '../store/refusal';
import type { LetterRow, MemberRow } from '../store/rows';
import { newEmailCode, newId, newToken } from '../store/secrets';
import type { Service } from '../store/service';
import { webPage } from './webPage';

const KINDS = {
  verify: { subject: 'Подтверди почту', page: 'verify', livesMs: 24 * MS_PER_HOUR },
  reset: { subject: 'Новый пароль', page: 'reset', livesMs: MS_PER_HOUR },
  enter: { subject: 'Вход в приложение от бота', page: 'enter', livesMs: MS_PER_HOUR },
} as const;

/** Sends no e-mail: the letter only appears on the service's own page, `/_letters`. */
export function sendLetter(service: Service, kind: LetterRow['kind'], member: MemberRow) {
  const { store, now } = service;
  const sentAt = now();
  endLinks(service, kind, member.id);
  return store.letters.put({
    id: newId(),
    familyId: member.familyId,
    memberId: member.id,
    kind,
    to: member.email ?? `Telegram: ${member.profile.displayName}`,
    token: newToken(),
    code: kind === 'verify' ? newEmailCode() : null,
    sentAt: sentAt.toISOString(),
    expiresAt: new Date(sentAt.getTime() + KINDS[kind].livesMs).toISOString(),
    used: false,
  });
}

/** The letter whose link still works, and its recipient. */
function openLetter({ store, now }: Service, kind: LetterRow['kind'], token: string) {
  const [letter] = store.letters.where('token', token);
  const member = letter && store.members.get(letter.memberId);
  if (!letter || !member || letter.kind !== kind || letter.used) return undefined;
  // A link that was sent to a former address doesn't confirm the new one.
  const isCurrent = kind === 'enter' || letter.to === member.email;
  return isCurrent && new Date(letter.expiresAt) > now() ? { letter, member } : undefined;
}

export const isLinkOpen = (service: Service, kind: LetterRow['kind'], token: string) =>
  openLetter(service, kind, token) !== undefined;

/** Uses up the link, and returns the member to whom it was sent. */
export function followLink(service: Service, kind: LetterRow['kind'], token: string): MemberRow {
  const open = openLetter(service, kind, token);
  if (!open) throw new Refusal(400, 'Ссылка уже не действует — запроси новую');
  service.store.letters.put({ ...open.letter, used: true });
  return open.member;
}

/**
 * The member whose address the letter was sent to, if it is already confirmed: by the letter's
 * code, or by this very link.
 */
export function confirmedBy({ store }: Service, token: string) {
  const [letter] = store.letters.where('token', token);
  const member = letter && store.members.get(letter.memberId);
  const isAboutIt = letter?.kind === 'verify' && letter.to === member?.email;
  return isAboutIt && member?.profile.emailVerified ? member : undefined;
}

/** The last letters, newest first. */
export function lastLetters({ store, appUrl }: Service) {
  const letters = store.letters.all().reverse().slice(0, 50);
  return letters.map(({ kind, to, code, token, sentAt, used }) => ({
    kind,
    to,
    subject: KINDS[kind].subject,
    code,
    token,
    link: `${appUrl}/${KINDS[kind].page}?token=${token}`,
    sentAt,
    used,
  }));
}

export function lettersPage(service: Service) {
  return new Hono().get('/_letters', (c) =>
    c.html(
      webPage(
        'Письма, которые ушли бы семье',
        html`<ol>
          ${lastLetters(service).map(
            (letter) => html`<li>
              <b>${letter.subject}</b> · ${letter.to} · ${letter.sentAt}<br />
              ${letter.code ? html`Код: <code>${letter.code}</code><br />` : ''}
              <a href="${letter.link}">${letter.link}</a>${letter.used ? ' · уже не действует' : ''}
            </li>`,
          )}
        </ol>`,
      ),
    ),
  );
}
