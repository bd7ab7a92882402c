import type { Href } from 'expo-router';
import type { ComponentProps, ReactNode } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSession } from '@/data/session/SessionProvider';
import { spacing } from '@/design';
import { goBackOr } from '@/ui/screen/goBackOr';
import { ScreenFrame } from '@/ui/screen/ScreenFrame';
import { ScreenHeader } from '@/ui/screen/ScreenHeader';
import { settingsRoutes } from '@/ui/settings/settingsRoutes';

type Props = Pick<ComponentProps<typeof ScreenFrame>, 'scrollRef'> &
  Pick<ComponentProps<typeof ScreenHeader>, 'title' | 'right'> & {
    /** Where the back button leads if a deep link has opened the screen. */
    wayOut?: Href;
    children: ReactNode;
  };

/** A settings screen. During sign-out there is no member any more, and only the header stays. */
export function SettingsFrame({
  title,
  right,
  wayOut = settingsRoutes.hub,
  scrollRef,
  children,
}: Props) {
  const { member } = useSession();
  const { bottom } = useSafeAreaInsets();
  return (
    <ScreenFrame scrollRef={scrollRef} bottomInset={bottom + spacing.xl}>
      <ScreenHeader title={title} right={right} onBack={() => goBackOr(wayOut)} />
      {member && children}
    </ScreenFrame>
  );
}
