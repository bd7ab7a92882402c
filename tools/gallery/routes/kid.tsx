/*
 * Builds a child's page from the real reward components: a header with the star balance, the day
 * itself and a layer for flying stars. The session supplies the child and the rewards query
 * supplies the balance, and both share the query client made here. Without a child in the session,
 * a short message takes the place of the page.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { router } from 'expo-router';
import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { createQueryClient } from '@/data/cache/queryClient';
import { balanceOf } from '@/data/records/rewardRules';
import { useRewards } from '@/data/records/rewards';
import { SessionProvider, useSession } from '@/data/session/SessionProvider';
import { spacing, useThemeColor } from '@/design';
import { FLOATING_BAR_CLEARANCE } from '@/shell/tabs';
import { ActionToastHost } from '@/shell/toast/ActionToastHost';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { KidToday } from '@/ui/rewards/kid/KidToday';
import { StarPill } from '@/ui/rewards/kid/StarPill';
import { StarFlightLayer } from '@/ui/rewards/motion/StarFlightLayer';

/** `/kid` is a child's day as Today puts it together. It needs a child's session. */
export default function KidRoute() {
  // Passing the function lets React create the client once and keep it over renders.
  const [client] = useState(createQueryClient);
  return (
    <QueryClientProvider client={client}>
      <SessionProvider>
        <KidDay />
        <ActionToastHost />
      </SessionProvider>
    </QueryClientProvider>
  );
}

/**
 * Must render inside the session and query providers, which is why it is separate from the route.
 */
function KidDay() {
  const { background } = useThemeColor();
  const { member: child } = useSession();
  const { data: overview } = useRewards();
  // The optional chaining sends a missing member the same way as an adult. Past this line the
  // child is known to exist, so its id can be used freely.
  if (child?.role !== 'CHILD') return <ThemedText>Сначала войди как ребёнок</ThemedText>;

  // The star layer comes after the scroll view, so it is drawn above the content and doesn't
  // scroll with it. The pill waits until the rewards have loaded and are marked as started, so no
  // balance is computed from missing data.
  return (
    // The padding stands for a banner: the layer need not begin where the window does.
    <View style={{ flex: 1, backgroundColor: background, paddingTop: spacing.lg }}>
      <View style={{ flex: 1 }}>
        <ScrollView
          contentContainerStyle={{
            padding: spacing.md,
            paddingBottom: FLOATING_BAR_CLEARANCE,
            gap: spacing.xl,
          }}
        >
          <View style={{ minHeight: 44, flexDirection: 'row', alignItems: 'center' }}>
            <ThemedText variant="screenTitle" accessibilityRole="header" style={{ flex: 1 }}>
              Сегодня
            </ThemedText>
            {overview?.started && (
              <StarPill
                count={balanceOf(overview, child.id)}
                onPress={() => router.navigate(`/member/${child.id}`)}
              />
            )}
          </View>
          <KidToday child={child} />
        </ScrollView>
        <StarFlightLayer />
      </View>
    </View>
  );
}
