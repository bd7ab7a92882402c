import { BOT_USERNAME } from '@/contracts/constants';
import { cleanInviteAlias, encodeInviteAlias } from '@/contracts/inviteAlias';
import type { InviteRole } from '@/contracts/inviteRoles';
import { settings } from '@/contracts/settings';

export type PersonalInvite = {
  inviterName: string;
  code: string;
  role: InviteRole | null;
  /** The family's word for the invited person. */
  alias?: string;
  /** The invited person's name, or an empty string. */
  name: string;
};

/** What a link carries: the bot's `start` parameter, and the query of the web app's join page. */
type Payload = { start: string; query: string };

/** Opens the bot, which receives `start` as if it had been typed. */
export const botLink = (start: string) => `https://t.me/${BOT_USERNAME}?start=${start}`;

export const adultInviteMessage = (inviterName: string, code: string): string =>
  messageOf(callTo(inviterName), plainPayload(code));

/** With the family's code, for a child who has no code yet. */
export const childInviteMessage = (code: string): string =>
  messageOf(
    'У нас теперь есть семейный календарь Тамиро: у тебя там будут свои дела и напоминания. Открой ссылку и нажми «Мне ещё нет 18», я подтвержу вход.',
    plainPayload(code),
  );

/** With the child's own code. It works on one phone only, so there is no second link to the bot. */
export const childEntryMessage = (name: string, code: string): string =>
  `${name}, у нас теперь есть семейный календарь Тамиро: у тебя там свои дела и напоминания. Открой ссылку — и сразу попадёшь в свой профиль:\n${appLink(plainPayload(code))}`;

/** For a member with a new phone. */
export const returnMessage = (name: string, code: string): string =>
  `${name}, это твой вход в Тамиро: профиль тот же, записи и заметки на месте. Код подставится сам:\n${appLink(plainPayload(code))}`;

export function personalInviteMessage({ name, inviterName, ...invite }: PersonalInvite): string {
  const greeting = name ? `${name}, ` : '';
  return messageOf(greeting + callTo(inviterName), personalPayload(invite));
}

const callTo = (inviterName: string) =>
  `${inviterName} зовёт тебя в Тамиро — семейный календарь: пишешь в чат, он сам ставит события и напоминает.`;

const appLink = ({ query }: Payload) => `${settings.webAppUrl}/join?${query}`;

const messageOf = (opening: string, payload: Payload) =>
  [
    opening,
    `В Telegram — открой бота и нажми «Начать»:\n${botLink(payload.start)}`,
    `В приложении — код подставится сам:\n${appLink(payload)}`,
  ].join('\n\n');

const plainPayload = (code: string): Payload => ({ start: code, query: `code=${code}` });

function personalPayload({
  code,
  role,
  alias = '',
}: Pick<PersonalInvite, 'code' | 'role' | 'alias'>): Payload {
  const plain = plainPayload(code);
  if (role) return { start: `${code}_${role}`, query: `${plain.query}&r=${role}` };

  const word = cleanInviteAlias(alias);
  if (!word) return plain;
  // A word too long for the bot still reaches the web app.
  const encoded = encodeInviteAlias(word);
  return {
    start: encoded ? `${code}_a${encoded}` : code,
    query: `${plain.query}&a=${encodeURIComponent(word)}`,
  };
}
