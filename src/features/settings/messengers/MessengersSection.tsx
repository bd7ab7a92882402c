/*
 * Offers to link Telegram, or, for a linked member, shows the account with the doubling switch and
 * the unlink row. The state follows `messengerUserId`, so the rows change by themselves when the
 * session's member does.
 */
import { useState } from 'react';
import type { FamilyMember } from '@/contracts/members';
import { TelegramLinkSheet } from '@/ui/members/telegram/TelegramLinkSheet';
import { Section } from '@/ui/screen/Section';
import { SettingsRow } from '@/ui/settings/SettingsRow';
import { DoubledReminders } from './DoubledReminders';
import { TelegramUnbindRow } from './TelegramUnbindRow';

type Props = { member: FamilyMember; openConnect?: boolean; index: number };

export function MessengersSection({ member, openConnect = false, index }: Props) {
  const { messengerUserId, messengerUsername } = member;
  const isLinked = messengerUserId !== null;
  // The initial value is read only on the first render: a later change of `openConnect` won't open
  // the sheet. A member who is already linked doesn't get it, even when asked for.
  const [isConnecting, setConnecting] = useState(openConnect && !isLinked);
  const name = messengerUsername ? `: @${messengerUsername}` : '';

  // The sheet sits outside the linked/unlinked choice, so it stays mounted if the link arrives
  // while it is open, and goes away through `onClose`.
  return (
    <>
      <Section title="TELEGRAM" index={index}>
        {isLinked ? (
          <SettingsRow
            icon="send"
            label="Telegram"
            sublabel={`Подключён${name}. Пересылай мне сообщения из чатов — сделаю из них события`}
          />
        ) : (
          <SettingsRow
            icon="send"
            label="Подключить Telegram"
            sublabel="Пересылай мне сообщения из семейных и школьных чатов — сделаю из них события, а напоминания придут и туда"
            onPress={() => setConnecting(true)}
          />
        )}
        {isLinked && <DoubledReminders member={member} />}
        {isLinked && <TelegramUnbindRow />}
      </Section>
      <TelegramLinkSheet visible={isConnecting} onClose={() => setConnecting(false)} />
    </>
  );
}
