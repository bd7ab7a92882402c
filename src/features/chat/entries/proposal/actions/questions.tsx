/*
 * Puts two follow-up questions under a chat card: whether to create a record that resembles one
 * already in the calendar, and whom a record is for. Neither component keeps state. An answer goes
 * to `run` as an action object carrying the `recordIndex` taken from the question, so it reaches
 * the record that was asked about. While `pending` is true, all the buttons and chips here are
 * disabled, so one question isn't answered twice.
 */
import { StyleSheet, View } from 'react-native';
import type { DuplicateFound, ParticipantsQuestion } from '@/contracts/chat/actionReply';
import { useZoneHere } from '@/data/stores/useZoneHere';
import { memberColorByKey, memberPalette, useThemeColor } from '@/design';
import { CloseIcon } from '@/design/icons';
import { formatWhen } from '@/time/delivery/whenText';
import { Button } from '@/ui/primitives/Button';
import type { FormMembers } from '@/ui/recordForm/members';
import { Dot } from '@/ui/records/PersonDot';
import { ActionChip } from '@/ui/sheet/kit/ActionChip';
import { typeset } from '@/ui/typeset';
import { sharedStyles } from '../../../turn';
import { type ActionsProps, actionStyles, Caption, CircleButton } from './pieces';

type DuplicateProps = ActionsProps & { duplicate: DuplicateFound; timezone: string };

/**
 * Creating anyway sends `confirm` with `force: true`, and declining sends `skip`. An empty title
 * leaves the caption with the time alone, so no empty «» appears.
 */
export function DuplicateActions({ duplicate, timezone, pending, run }: DuplicateProps) {
  const { recordIndex, title, startsAt, hasExplicitTime } = duplicate;
  const when = formatWhen({ startsAt, hasExplicitTime, timezone }, useZoneHere());

  return (
    <View style={actionStyles.block}>
      <View style={styles.question}>
        <Caption
          text={typeset(`Кажется, это уже в календаре: ${title ? `«${title}», ${when}` : when}`)}
        />
      </View>
      <View style={actionStyles.row}>
        <Button
          title="Создать всё равно"
          disabled={pending}
          onPress={() => run({ action: 'confirm', recordIndex, force: true })}
          style={styles.half}
          textStyle={styles.halfLabel}
        />
        <Button
          title="Не создавать"
          variant="soft"
          disabled={pending}
          onPress={() => run({ action: 'skip', recordIndex })}
          style={styles.half}
          textStyle={styles.halfLabel}
        />
      </View>
    </View>
  );
}

type WhoProps = ActionsProps & { question: ParticipantsQuestion; members: FormMembers };

/**
 * A tap on a chip answers at once, so one tap names either the whole family (`all: true`) or a
 * single member (a one-element `memberIds`). The round button sends `reject` for the same record.
 */
export function WhoActions({ question, members, pending, run }: WhoProps) {
  const palette = useThemeColor();
  const { recordIndex, options } = question;

  return (
    <View style={actionStyles.block}>
      <View style={[actionStyles.row, styles.question]}>
        <Caption text="Кого записать?" />
        <CircleButton
          label="Не надо — не записывать"
          size={32}
          disabled={pending}
          onPress={() => run({ action: 'reject', recordIndex })}
          style={{ backgroundColor: palette.track }}
        >
          <CloseIcon size={16} color={palette.secondaryLabel} />
        </CircleButton>
      </View>
      <View style={sharedStyles.chipWrap}>
        <ActionChip
          active
          label="Вся семья"
          disabled={pending}
          onPress={() => run({ action: 'who', recordIndex, all: true })}
        />
        {options.map(({ memberId, displayName }) => {
          // An option can name a member who isn't in `members`. The chip still works then, because
          // its label and id come from the question, and its dot takes the neutral chevron colour.
          const member = members.get(memberId);
          const color = member ? memberColorByKey(memberPalette, member.colorKey) : palette.chevron;
          return (
            <ActionChip
              key={memberId}
              label={displayName}
              icon={() => <Dot name={displayName} color={color} size={20} />}
              disabled={pending}
              onPress={() => run({ action: 'who', recordIndex, memberIds: [memberId] })}
            />
          );
        })}
      </View>
    </View>
  );
}

/**
 * `flex: 1` on both halves splits the row equally, whatever the length of the labels.
 */
const styles = StyleSheet.create({
  question: { paddingLeft: 8 },
  half: { flex: 1, alignSelf: 'stretch', paddingHorizontal: 8 },
  // Keeps «Не создавать» on one line on a narrow phone.
  halfLabel: { fontSize: 14 },
});
