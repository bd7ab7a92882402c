/*
 * Shows one question with a refusing and an agreeing chip, and celebrates when an agreement has
 * counted. The caller supplies the wording and `onAnswer`; the row itself keeps only a count of
 * bursts. Both chips are disabled while `isBusy`. An error arrives through `sub` together with
 * `hasFailed`, which turns the line red, gives it four lines instead of two and has it spoken.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { FamilyMember } from '@/contracts/members';
import { RecordRow } from '@/ui/records/RecordRow';
import { spokenRecord } from '@/ui/records/spokenRecord';
import { ActionChip } from '@/ui/sheet/kit/ActionChip';
import { OnceRead } from '@/ui/sheet/OnceRead';
import { useSpoken } from '@/ui/spoken/useSpoken';
import { MemberDot } from './MemberDot';
import { StarBurst } from './motion/StarBurst';
import { StarBadge } from './StarBadge';

type Props = {
  child: FamilyMember | undefined;
  title: string;
  sub: string;
  /** `sub` is an error message. */
  hasFailed?: boolean;
  /**
   * Null, undefined and 0 all leave out the badge.
   */
  stars: number | null | undefined;
  isBusy: boolean;
  no: string;
  yes: string;
  spokenYes?: string;
  /** Resolves to whether the answer has counted. */
  onAnswer: (agrees: boolean) => Promise<boolean>;
};

/** A child's question to the adults, with its two answers. */
export function QueueRow(props: Props) {
  const { child, title, sub, hasFailed, stars, isBusy, no, yes, spokenYes, onAnswer } = props;
  // A count and not a flag: a second agreement takes it from 1 to 2, so `StarBurst` gets a new
  // value each time.
  const [bursts, setBursts] = useState(0);

  // Gets null unless `sub` is an error, so ordinary text is not announced as a failure.
  const failure = useSpoken(hasFailed ? sub : null);
  // «Вернуть» alone doesn't say what, nor «Выдать» to whom.
  const subject = child ? `${child.displayName}: ${title}` : title;

  // Waits for the answer before the burst: one that resolves to false adds nothing. A refusal
  // calls `onAnswer` directly and never reaches this.
  const agree = async () => {
    if (await onAnswer(true)) setBursts((count) => count + 1);
  };

  return (
    <View {...failure} style={styles.row}>
      <OnceRead>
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
                disabled={isBusy}
                onPress={() => onAnswer(false)}
              />
              <View>
                <ActionChip
                  active
                  label={yes}
                  accessibilityLabel={spokenYes}
                  subject={subject}
                  disabled={isBusy}
                  onPress={agree}
                />
                <StarBurst fire={bursts} />
              </View>
            </>
          }
        />
      </OnceRead>
    </View>
  );
}

const styles = StyleSheet.create({ row: { paddingTop: 4 } });
