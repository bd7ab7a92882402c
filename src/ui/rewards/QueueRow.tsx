import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { FadeOut } from 'react-native-reanimated';
import type { FamilyMember } from '@/contracts/members';
import { useMotionReduced } from '@/design';
import { RecordRow } from '@/ui/records/RecordRow';
import { spokenRecord } from '@/ui/records/spokenRecord';
import { ActionChip } from '@/ui/sheet/kit/ActionChip';
import { useKitLayout } from '@/ui/sheet/kit/useKitLayout';
import { OnceRead } from '@/ui/sheet/OnceRead';
import { useSpoken } from '@/ui/spoken/useSpoken';
import { MemberDot } from './MemberDot';
import { StarBurst } from './motion/StarBurst';
import { StarBadge } from './StarBadge';
import type { QueuePlace } from './useStandingQueue';

const fadeOut = FadeOut.duration(180);

type Props = {
  child: FamilyMember | undefined;
  title: string;
  sub: string;
  /** `sub` is an error message. */
  hasFailed?: boolean;
  stars: number | null | undefined;
  place: QueuePlace;
  isBusy: boolean;
  no: string;
  yes: string;
  spokenYes?: string;
  /** Resolves to whether the answer has counted. */
  onAnswer: (agrees: boolean) => Promise<boolean>;
};

/** A child's question to the adults, with its two answers. */
export function QueueRow(props: Props) {
  const { child, title, sub, hasFailed, stars, place, isBusy, no, yes, spokenYes } = props;
  const still = useMotionReduced();
  const layout = useKitLayout();
  const [bursts, setBursts] = useState(0);

  const failure = useSpoken(hasFailed ? sub : null);
  // «Вернуть» alone doesn't say what, nor «Выдать» to whom.
  const subject = child ? `${child.displayName}: ${title}` : title;

  const isDeaf = isBusy || place.isAnswered;

  const answer = (agrees: boolean) => {
    place.onAnswer();
    return props.onAnswer(agrees);
  };
  const agree = async () => {
    if (await answer(true)) setBursts((count) => count + 1);
  };

  return (
    <Animated.View
      layout={layout}
      exiting={still ? undefined : fadeOut}
      {...failure}
      style={styles.row}
    >
      <OnceRead place={place.at}>
        <RecordRow
          lead={<MemberDot member={child} />}
          title={title}
          titleLines={2}
          meta={sub}
          metaLines={hasFailed ? 4 : 2}
          metaTone={hasFailed ? 'danger' : 'quiet'}
          trailing={stars ? <StarBadge count={stars} /> : null}
          accessibilityLabel={spokenRecord({ title, details: sub, stars })}
          actions={
            <>
              <ActionChip
                label={no}
                subject={subject}
                disabled={isDeaf}
                onPress={() => answer(false)}
              />
              <View>
                <ActionChip
                  active
                  label={yes}
                  accessibilityLabel={spokenYes}
                  subject={subject}
                  disabled={isDeaf}
                  onPress={agree}
                />
                <StarBurst fire={bursts} />
              </View>
            </>
          }
        />
      </OnceRead>
    </Animated.View>
  );
}

const styles = StyleSheet.create({ row: { paddingTop: 4 } });
