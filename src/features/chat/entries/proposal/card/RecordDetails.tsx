/*
 * Lists what a record holds besides its title and time, with a line only for a field that has
 * something to show. `changedKeys` has two uses here: it tints the matching lines, and when it
 * isn't empty it adds a summary in words. Reminder text comes from `ownRemindersText`, whose null
 * for a record on the family's defaults removes the line, since the card shows those reminders
 * once at the bottom.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { CardPayload, CardRecord } from '@/contracts/chat/cards';
import { repeatPhrase } from '@/contracts/rules/repeats';
import { starsLabel } from '@/contracts/starWording';
import { useZoneHere } from '@/data/stores/useZoneHere';
import { fontFamily, memberColorByKey, memberPalette, radius, text, useThemeColor } from '@/design';
import { CartIcon, NoteIcon, PeopleIcon, PlaceIcon, RepeatIcon } from '@/design/icons';
import { sourceQuoteLabel } from '@/time/delivery/proposalWording';
import type { FormMember } from '@/ui/recordForm/members';
import { Dot } from '@/ui/records/PersonDot';
import { RewardStar } from '@/ui/rewards/RewardStar';
import { DETAIL_ICON, DetailRow, ReminderRow } from './DetailRow';
import { changesText, ownRemindersText } from './wording';

type Props = {
  record: CardRecord;
  card: CardPayload;
  people: readonly FormMember[];
  /**
   * Left out when the reminder can't be changed now; the line then stays visible as plain text.
   */
  onReminder?: () => void;
};

export function RecordDetails({ record, card, people, onReminder }: Props) {
  const palette = useThemeColor();
  const { recurrence, location, details, rewardStars, participants } = record;
  const purchases = record.purchases ?? [];
  // The title and the time have no line here, so a change to them appears only in the summary.
  // With `['when', 'place']` the place line is tinted and the summary reads «Изменилось: время,
  // место».
  const changed = record.changedKeys ?? [];
  const reminders = ownRemindersText(record, card, useZoneHere());
  // A null label hides the whole quote block. Otherwise the label and the quote are read out
  // together, as one stop.
  const quoteLabel = sourceQuoteLabel(record);
  // Shared by the line icons so that they match in size and colour. The star takes only the size.
  const icon = { size: DETAIL_ICON, color: palette.secondaryLabel };

  // The place, details and stars use a ternary with null because `&&` would pass on an empty
  // string or a 0, and React Native doesn't accept bare text or numbers outside a `Text`.
  // Participants are listed by the names in the record, so a name that matches no family member is
  // still shown, just without a dot.
  return (
    <>
      {recurrence && (
        <DetailRow icon={<RepeatIcon {...icon} />} text={repeatPhrase(recurrence, card.timezone)} />
      )}
      {location ? (
        <DetailRow
          icon={<PlaceIcon {...icon} />}
          text={location}
          changed={changed.includes('place')}
        />
      ) : null}
      {details ? (
        <DetailRow
          icon={<NoteIcon {...icon} />}
          text={details}
          changed={changed.includes('details')}
        />
      ) : null}
      {rewardStars ? (
        <DetailRow
          icon={<RewardStar size={DETAIL_ICON} />}
          text={`${starsLabel(rewardStars)} — после «Засчитать»`}
        />
      ) : null}
      {purchases.length > 0 && (
        <DetailRow icon={<CartIcon {...icon} />} text={`Купить: ${purchases.join(', ')}`} />
      )}
      {participants.length > 0 && (
        <DetailRow
          icon={<PeopleIcon {...icon} />}
          text={participants.join(', ')}
          changed={changed.includes('participants')}
        >
          {people.length > 0 && <PeopleDots people={people} />}
        </DetailRow>
      )}
      {reminders !== null && (
        <ReminderRow text={reminders} changed={changed.includes('reminder')} onPress={onReminder} />
      )}
      {changed.length > 0 && (
        <Text style={[styles.changes, { color: palette.accentText }]}>{changesText(changed)}</Text>
      )}
      {quoteLabel !== null && (
        <View
          accessible
          accessibilityLabel={`${quoteLabel}: ${record.sourceQuote}`}
          style={[styles.quote, { backgroundColor: palette.reminder }]}
        >
          <Text style={[styles.quoteLabel, { color: palette.secondaryLabel }]}>{quoteLabel}</Text>
          <Text
            importantForAccessibility="no"
            selectable
            style={[styles.quoted, { color: palette.label }]}
          >
            «{record.sourceQuote}»
          </Text>
        </View>
      )}
    </>
  );
}

/**
 * The Set drops a member object that occurs twice, which would otherwise give two dots with the
 * same key. It compares by reference, so two separate objects with one id would both stay. The
 * dots are hidden from screen readers because the names follow as text.
 */
function PeopleDots({ people }: Pick<Props, 'people'>) {
  return (
    <View aria-hidden style={styles.dots}>
      {[...new Set(people)].map(({ id, displayName, colorKey }) => (
        <Dot key={id} name={displayName} color={memberColorByKey(memberPalette, colorKey)} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  dots: { flexDirection: 'row', flexWrap: 'wrap', flexShrink: 1, gap: 2, marginRight: 4 },
  changes: {
    ...text.subhead,
    paddingHorizontal: 14,
    paddingVertical: 6,
    fontFamily: fontFamily.textBold,
  },
  quote: {
    gap: 2,
    marginVertical: 2,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderRadius: radius.lg,
    borderCurve: 'continuous',
  },
  quoteLabel: { fontSize: 12, lineHeight: 16, fontFamily: fontFamily.textBold },
  quoted: { ...text.subhead, fontStyle: 'italic' },
});
