import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { FadeOut } from 'react-native-reanimated';
import type { FamilyMember } from '@/contracts/members';
import { useMotionReduced } from '@/design';
import { haptics } from '@/ui/primitives/haptics';
import { RecordRow } from '@/ui/records/RecordRow';
import { ActionChip } from '@/ui/sheet/kit/ActionChip';
import { useKitLayout } from '@/ui/sheet/kit/useKitLayout';
import { MemberDot } from './MemberDot';
import { StarBurst } from './motion/StarBurst';
import { StarBadge } from './StarBadge';

const fadeOut = FadeOut.duration(180);

type Props = {
  child: FamilyMember | undefined;
  title: string;
  sub: string;
  /** The sub line tells of a failure. */
  hasFailed?: boolean;
  stars: number | null | undefined;
  isBusy: boolean;
  no: { label: string; onPress: () => void };
  /** `send` ends when the service has answered. */
  yes: { label: string; spoken?: string; send: () => Promise<unknown>; onRefused?: () => void };
};

/** A child's question to the adults, with its two answers. */
export function QueueRow({ child, title, sub, hasFailed, stars, isBusy, no, yes }: Props) {
  const still = useMotionReduced();
  const layout = useKitLayout();
  const [bursts, setBursts] = useState(0);

  // By the time of the answer the row may have left the queue, and a mutation's own callbacks
  // leave with it. The promise stays, so the joy is felt even then.
  const agree = () =>
    yes.send().then(() => {
      haptics.success();
      setBursts((count) => count + 1);
    }, yes.onRefused ?? ignore);

  return (
    <Animated.View layout={layout} exiting={still ? undefined : fadeOut} style={styles.row}>
      <RecordRow
        lead={<MemberDot member={child} />}
        title={title}
        titleLines={2}
        meta={sub}
        metaLines={2}
        metaTone={hasFailed ? 'danger' : 'quiet'}
        trailing={stars ? <StarBadge count={stars} /> : null}
        actions={
          <>
            <ActionChip makesWay label={no.label} disabled={isBusy} onPress={no.onPress} />
            <View>
              <ActionChip
                active
                makesWay
                label={yes.label}
                accessibilityLabel={yes.spoken}
                disabled={isBusy}
                onPress={agree}
              />
              <StarBurst fire={bursts} />
            </View>
          </>
        }
      />
    </Animated.View>
  );
}

const ignore = () => {};

const styles = StyleSheet.create({ row: { paddingTop: 4 } });
