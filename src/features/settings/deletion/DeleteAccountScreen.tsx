/*
 * Explains what the deletion of an account removes and lists the ways to ask for it. Nothing is
 * deleted here: the first row leads to the account settings, through the login if needed, the
 * second describes the way through the bot, and the third opens a mail to support. The page works
 * with and without a session, which changes just the first row.
 */
import { router } from 'expo-router';
import { Linking } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { SUPPORT_EMAIL } from '@/contracts/constants';
import { useSession } from '@/data/session/SessionProvider';
import { spacing } from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { goBackOr } from '@/ui/screen/goBackOr';
import { ScreenFrame } from '@/ui/screen/ScreenFrame';
import { ScreenHeader } from '@/ui/screen/ScreenHeader';
import { Section } from '@/ui/screen/Section';
import { Pad } from '@/ui/settings/form';
import { SettingsRow } from '@/ui/settings/SettingsRow';
import { settingsRoutes } from '@/ui/settings/settingsRoutes';
import { typesetSmall } from '@/ui/typeset';

/**
 * Each sentence is also the React key of its paragraph, so no two may be the same.
 */
const CONSEQUENCES = [
  'Аккаунт с почтой и паролем, все входы на устройствах и привязка Telegram',
  'Твои сообщения и личные записи «Только я» сотрутся; общие события останутся в семье, но уже без ссылки на тебя',
  'Если ты последний взрослый в семье, удаляются все её данные: сообщения, события, напоминания и согласия. На отмену есть сутки',
];

/** App stores require this page. It also tells people who can't sign in how to delete data. */
export function DeleteAccountScreen() {
  // Any status other than 'signedIn' counts as signed out, including one where the session isn't
  // settled yet.
  const isSignedIn = useSession().status === 'signedIn';
  const { bottom } = useSafeAreaInsets();

  // A signed-out person goes to the login, which receives the account route as `next`. The path
  // comes from `settingsRoutes` in both cases, so the two ways name the same destination.
  const goThere = () =>
    isSignedIn
      ? router.push(settingsRoutes.account)
      : router.push({ pathname: '/login', params: { next: settingsRoutes.account } });

  // The bot row has no `onPress` because it is just an instruction. In the mail row `openURL`
  // rejects if the device can't open a mail link. The empty `catch` keeps that from becoming an
  // unhandled rejection, and the address can still be read in the label.
  return (
    <ScreenFrame bottomInset={bottom + spacing.xl}>
      <ScreenHeader title="Удаление аккаунта" onBack={() => goBackOr('/')} />
      <Section title="ЧТО УДАЛИТСЯ" index={1}>
        <Pad>
          {CONSEQUENCES.map((text) => (
            <ThemedText key={text}>{typesetSmall(text)}</ThemedText>
          ))}
        </Pad>
      </Section>
      <Section title="КАК УДАЛИТЬ" index={2}>
        <SettingsRow
          icon="trash"
          label={isSignedIn ? 'Перейти к удалению' : 'Войти и удалить'}
          sublabel="«Сегодня» → кружок с твоей буквой → «Вход и устройства» → «Удалить аккаунт»"
          accessibilityRole="link"
          onPress={goThere}
        />
        <SettingsRow
          icon="chat"
          label="В Telegram-боте Тамиро"
          sublabel="Команда /privacy → «Удалить мой аккаунт», последнему взрослому в семье — «Удалить все данные семьи»"
        />
        <SettingsRow
          icon="support"
          label={`Нет доступа — напиши на ${SUPPORT_EMAIL}`}
          sublabel="С адреса аккаунта: удалим вручную и ответим, когда данные будут стёрты"
          accessibilityRole="link"
          trailing="external"
          onPress={() => Linking.openURL(`mailto:${SUPPORT_EMAIL}`).catch(() => {})}
        />
      </Section>
    </ScreenFrame>
  );
}
