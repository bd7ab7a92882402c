/*
 * Renders a fixed list of documents and contacts as rows that open outside the app. Each entry
 * carries its own target, so a web page and a `mailto:` link take the same path through
 * `Linking.openURL`.
 */
import type { ComponentProps } from 'react';
import { Linking } from 'react-native';
import {
  COMMUNITY_CHAT_URL,
  CONSENT_DOCUMENT_URL,
  PRIVACY_POLICY_URL,
  SUPPORT_EMAIL,
  TERMS_OF_USE_URL,
} from '@/contracts/constants';
import { Section } from '@/ui/screen/Section';
import { SettingsRow } from '@/ui/settings/SettingsRow';

type Link = Pick<ComponentProps<typeof SettingsRow>, 'icon' | 'label' | 'accessibilityLabel'> & {
  href: string;
};

/**
 * `href` doubles as the React key, so two entries must not share a target. An `accessibilityLabel`
 * is given where the spoken text should differ from the visible one, as with the support row,
 * whose label contains a mail address.
 */
const LINKS: Link[] = [
  { icon: 'shield', label: 'Политика обработки персональных данных', href: PRIVACY_POLICY_URL },
  {
    icon: 'verified',
    label: 'Согласие на обработку данных',
    accessibilityLabel: 'Текст согласия на обработку персональных данных',
    href: CONSENT_DOCUMENT_URL,
  },
  { icon: 'document', label: 'Пользовательское соглашение', href: TERMS_OF_USE_URL },
  {
    icon: 'support',
    label: `Написать нам: ${SUPPORT_EMAIL}`,
    accessibilityLabel: 'Написать в поддержку по электронной почте',
    href: `mailto:${SUPPORT_EMAIL}`,
  },
  {
    icon: 'chat',
    label: 'Наш чат в Telegram',
    accessibilityLabel: 'Открыть чат сообщества в Telegram',
    href: COMMUNITY_CHAT_URL,
  },
];

/**
 * `openURL` returns a promise that rejects when nothing can open the link; the empty `catch` keeps
 * that from becoming an unhandled rejection, and the press then has no visible effect.
 */
export const LinksSection = ({ index }: { index: number }) => (
  <Section title="ДОКУМЕНТЫ И КОНТАКТЫ" index={index}>
    {LINKS.map((link) => (
      <SettingsRow
        key={link.href}
        {...link}
        trailing="external"
        onPress={() => Linking.openURL(link.href).catch(() => {})}
      />
    ))}
  </Section>
);
