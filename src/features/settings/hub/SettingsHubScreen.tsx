/*
 * Lists the settings screens, each row with a summary of what is set now. Summaries are computed
 * from the session's member and the appearance preferences during render, so a change made on
 * another screen shows here once those sources update. The rows differ only in data and go through
 * `Place`, which does the navigation.
 */
import { type Href, router } from 'expo-router';
import type { ComponentProps } from 'react';
import { SUPPORT_EMAIL } from '@/contracts/constants';
import type { FamilyMember } from '@/contracts/members';
import { accountNeedsAttention } from '@/data/family/accountNeedsAttention';
import { useSession } from '@/data/session/SessionProvider';
import { useAppearance } from '@/design';
import { Section } from '@/ui/screen/Section';
import { SettingsRow } from '@/ui/settings/SettingsRow';
import { settingsRoutes } from '@/ui/settings/settingsRoutes';
import { SettingsFrame } from '../SettingsFrame';
import { ProfileLink } from './ProfileLink';
import {
  accountSummary,
  appearanceSummary,
  messengersSummary,
  privacySummary,
  proactiveSummary,
} from './summaries';

/**
 * The frame is drawn even without a member, so the title and the way out remain while the content
 * is empty.
 */
export function SettingsHubScreen() {
  const { member } = useSession();
  return (
    <SettingsFrame title="Я и настройки" wayOut="/today">
      {member && <Hub member={member} />}
    </SettingsFrame>
  );
}

/**
 * Being separate from the screen lets this component take a member that is never null, so the
 * summaries need no checks of their own.
 */
function Hub({ member }: { member: FamilyMember }) {
  // Appearance comes from the design context, not from the member like the other computed
  // summaries.
  const { prefs } = useAppearance();
  return (
    <>
      <ProfileLink member={member} />
      <Section title="МОИ НАСТРОЙКИ" index={1}>
        <Place
          icon="palette"
          label="Оформление"
          sublabel={appearanceSummary(prefs)}
          to="/appearance"
        />
        <Place
          icon="bell"
          label="Уведомления"
          sublabel="Напоминания, тихие часы, «Позже»"
          to={settingsRoutes.notifications}
        />
        <Place
          icon="chat"
          label="Тамиро пишет первым"
          sublabel={proactiveSummary(member)}
          to={settingsRoutes.proactive}
        />
        <Place
          icon="send"
          label="Мессенджеры"
          sublabel={messengersSummary(member)}
          to={settingsRoutes.messengers}
        />
        <Place
          icon="lock"
          label="Приватность и данные"
          sublabel={privacySummary(member)}
          to={settingsRoutes.privacy}
        />
      </Section>
      <Section title="АККАУНТ" index={2}>
        <Place
          icon="devices"
          tone={accountNeedsAttention(member) ? 'danger' : 'ink'}
          label="Вход и устройства"
          sublabel={accountSummary(member)}
          to={settingsRoutes.account}
        />
        <Place
          icon="support"
          label="Помощь и документы"
          sublabel={`${SUPPORT_EMAIL} · политика`}
          to={settingsRoutes.help}
        />
      </Section>
    </>
  );
}

/**
 * Narrows the row's props to what the hub uses; `onPress` is left out because `Place` sets it.
 */
type PlaceProps = Pick<ComponentProps<typeof SettingsRow>, 'icon' | 'tone' | 'label' | 'sublabel'>;

/**
 * `to` is taken out before the spread, so the row gets only its display props. `push` keeps the
 * hub in the history, and going back returns to it.
 */
const Place = ({ to, ...row }: PlaceProps & { to: Href }) => (
  <SettingsRow {...row} onPress={() => router.push(to)} />
);
