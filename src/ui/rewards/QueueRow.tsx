import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { FadeOut } from 'react-native-reanimated';
import type { FamilyMember } from '@/contracts/members';
import { starsLabel } from '@/contracts/starWording';
import { useMotionReduced } from '@/design';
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
  no: string;
  yes: string;
  spokenYes?: string;
  /** Tells whether the answer has counted. */
  onAnswer: (agrees: boolean) => Promise<boolean>;
};

/** A child's question to the adults, with its two answers. */
export function QueueRow(props: Props) {
  const { child, title, sub, hasFailed, stars, isBusy, no, yes, spokenYes, onAnswer } = props;
  const still = useMotionReduced();
  const layout = useKitLayout();
  const [bursts, setBursts] = useState(0);

  const agree = async () => {
    if (await onAnswer(true)) setBursts((count) => count + 1);
  };

  return (
    <Animated.View layout={layout} exiting={still ? undefined : fadeOut} style={styles.row}>
      <RecordRow
        lead={<MemberDot member={child} />}
        title={title}
        titleLines={2}
        meta={sub}
        metaLines={2}
        metaTone={hasFailed ? 'danger' : 'quiet'}
        trailing={stars ? <StarBadge count={stars} spoken={starsLabel(stars)} /> : null}
        actions={
          <>
            <ActionChip label={no} disabled={isBusy} onPress={() => onAnswer(false)} />
            <View>
              <ActionChip
                active
                label={yes}
                accessibilityLabel={spokenYes}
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

const styles = StyleSheet.create({ row: { paddingTop: 4 } });
