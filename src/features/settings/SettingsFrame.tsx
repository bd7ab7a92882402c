import type { ComponentProps, ReactNode } from 'react';
import { useSession } from '@/data/session/SessionProvider';
import { goBackOr } from '@/ui/screen/goBackOr';
import { ScreenFrame } from '@/ui/screen/ScreenFrame';
import { ScreenHeader } from '@/ui/screen/ScreenHeader';
import { settingsRoutes } from '@/ui/settings/settingsRoutes';

type Props = Pick<ComponentProps<typeof ScreenFrame>, 'scrollRef'> & {
  title: string;
  children: ReactNode;
};

/** A screen of the settings. While somebody signs out of it, only its header is left. */
export function SettingsFrame({ title, scrollRef, children }: Props) {
  const { member } = useSession();
  return (
    <ScreenFrame scrollRef={scrollRef}>
      <ScreenHeader title={title} onBack={() => goBackOr(settingsRoutes.hub)} />
      {member && children}
    </ScreenFrame>
  );
}
