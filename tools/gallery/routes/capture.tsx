/*
 * Sets up a query client, a session and the capture provider, and places buttons for a new task,
 * an event, a child's task and dictation above the dock. Some go through the capture context and
 * some through plain request functions, so both routes into the composer can be tried. The toast
 * host sits beside the provider, inside the same session.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { useState } from 'react';
import { View } from 'react-native';
import { SessionProvider, useSession } from '@/data/session/SessionProvider';
import { useMembers } from '@/data/session/useMembers';
import { createQueryClient } from '@/data/sync/queryClient';
import { spacing, useThemeColor } from '@/design';
import { SayDock } from '@/features/capture/dock/SayDock';
import { CaptureProvider } from '@/features/capture/host/CaptureProvider';
import { ActionToastHost } from '@/shell/toast/ActionToastHost';
import { useNow } from '@/time/useNow';
import { addWallDays, wallOfInstant } from '@/time/wallDate';
import { requestComposer, requestVoiceCapture, useCapture } from '@/ui/capture';
import { Button } from '@/ui/primitives/Button';

/** `/capture` opens the real composer in every way that screens do. Sign in at `/data` first. */
export default function CaptureRoute() {
  // The function itself is passed, so React calls it once and the cache survives later renders.
  const [client] = useState(createQueryClient);
  return (
    <QueryClientProvider client={client}>
      <SessionProvider>
        <CaptureProvider>
          <Openers />
        </CaptureProvider>
        <ActionToastHost />
      </SessionProvider>
    </QueryClientProvider>
  );
}

/**
 * Must render inside CaptureProvider and SessionProvider, whose hooks it uses.
 */
function Openers() {
  const { background } = useThemeColor();
  const { openComposer } = useCapture();
  const { family } = useSession();
  // The first child found, or undefined in a family without children, which hides the button for a
  // child's task.
  const child = [...useMembers().values()].find(({ role }) => role === 'CHILD');
  const now = useNow();
  // Nothing shows until there is a family, since the day below needs its time zone. The return
  // comes after the hooks, which must run on every render.
  if (!family) return null;

  // Today is taken in the family's zone, not the device's: at 22:30 UTC on 1 May a family at UTC+3
  // is already on 2 May, so the event is proposed for 9 May.
  const day = addWallDays(wallOfInstant(now, { timeZone: family.settings.timezone }), 7);

  return (
    <View style={{ flex: 1, padding: spacing.md, gap: spacing.sm, backgroundColor: background }}>
      <Button title="Новое дело" onPress={() => openComposer({ kind: 'task' })} />
      <Button title="Событие через неделю" onPress={() => openComposer({ kind: 'event', day })} />
      {child && (
        <Button
          title="Задание ребёнку"
          onPress={() => requestComposer({ kind: 'task', participantIds: [child.id] })}
        />
      )}
      <Button title="Надиктовать" onPress={requestVoiceCapture} />
      <View style={{ flex: 1 }} />
      <SayDock />
    </View>
  );
}
