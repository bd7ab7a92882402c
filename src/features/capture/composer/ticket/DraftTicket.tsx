import { Pressable, StyleSheet, View } from 'react-native';
import type { FamilyMember } from '@/contracts/members';
import { fontFamily, radius, useThemeColor } from '@/design';
import { CartIcon, CheckCircleIcon, ChevronDownIcon, RepeatIcon } from '@/design/icons';
import type { RecordDraft, RecordKind } from '@/time/recordForm/draft';
import type { WallDate } from '@/time/wallDate';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { VisibilityPill } from '@/ui/recordForm';
import { isAskKind, KIND_LABEL, nextKind } from '../../phrase/kinds';
import { repeatChip, ticketWhen } from '../../phrase/ticketTexts';
import { PeopleRow } from './PeopleRow';
import { TicketTitle } from './TicketTitle';
import { TicketBand, TicketWhen } from './TicketWhen';

type Props = {
  draft: RecordDraft;
  today: WallDate;
  members: ReadonlyMap<string, FamilyMember>;
  expanded: boolean;
  /** Leaves the lower right corner to the pencil. */
  cornerReserved: boolean;
  onKind: (kind: RecordKind) => void;
  onDropMember: (memberId: string) => void;
  onOnlyMine: (onlyMine: boolean) => void;
  onTitle: (title: string) => void;
  onTitleSubmit: () => void;
  onExpand: () => void;
};

/**
 * A record as it will be filed. Each keystroke brings a new draft, so the parts get plain texts
 * from it: only those whose words have changed are drawn again.
 */
export function DraftTicket({
  draft,
  today,
  members,
  expanded,
  cornerReserved,
  onKind,
  onDropMember,
  onOnlyMine,
  onTitle,
  onTitleSubmit,
  onExpand,
}: Props) {
  const { kind } = draft;
  if (isAskKind(kind)) return null;

  const isPurchase = kind === 'purchase';
  const people = isPurchase ? [] : draft.participantIds;
  const when = ticketWhen(draft, today);
  const repeat = repeatChip(draft, today);
  const corner = cornerReserved && styles.besideCorner;

  return (
    <View style={[styles.ticket, cornerReserved && styles.tall]}>
      {when ? (
        <>
          <TicketBand people={people} members={members} />
          <TicketWhen day={when.day} time={when.time} date={when.date} allDay={when.allDay} />
        </>
      ) : (
        <TicketIcon isPurchase={isPurchase} />
      )}
      <View style={styles.main}>
        <View style={styles.head}>
          <KindSwitch kind={kind} onKind={onKind} />
          {!isPurchase && (
            <VisibilityPill onlyMine={draft.onlyMine === true} onChange={onOnlyMine} />
          )}
        </View>
        <View style={people.length === 0 && corner}>
          <TicketTitle
            title={isPurchase ? draft.items.join(', ') : draft.title}
            placeholder={kind === 'task' ? 'Новая задача' : 'Новое событие'}
            isEditing={expanded && !isPurchase}
            onExpand={isPurchase ? undefined : onExpand}
            onTitle={onTitle}
            onSubmit={onTitleSubmit}
          />
        </View>
        {repeat && (
          <View style={people.length === 0 && corner}>
            <RepeatLine text={repeat} />
          </View>
        )}
        {people.length > 0 && (
          <PeopleRow people={people} members={members} onDrop={onDropMember} style={corner} />
        )}
      </View>
    </View>
  );
}

function TicketIcon({ isPurchase }: { isPurchase: boolean }) {
  const palette = useThemeColor();
  const Icon = isPurchase ? CartIcon : CheckCircleIcon;
  return (
    <View style={[styles.tile, { backgroundColor: palette.tabActiveFill }]}>
      <Icon size={26} color={palette.ink} />
    </View>
  );
}

function KindSwitch({ kind, onKind }: { kind: RecordKind; onKind: Props['onKind'] }) {
  const { secondaryLabel } = useThemeColor();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${KIND_LABEL[kind]}, сменить тип`}
      hitSlop={8}
      onPress={() => onKind(nextKind(kind))}
      style={styles.kind}
    >
      <ThemedText style={[styles.kindLabel, { color: secondaryLabel }]}>
        {KIND_LABEL[kind].toUpperCase()}
      </ThemedText>
      <ChevronDownIcon size={12} color={secondaryLabel} />
    </Pressable>
  );
}

function RepeatLine({ text }: { text: string }) {
  const { secondaryLabel } = useThemeColor();
  return (
    <View style={styles.repeat}>
      <View style={styles.repeatIcon}>
        <RepeatIcon size={13} color={secondaryLabel} />
      </View>
      <ThemedText variant="subhead" style={styles.repeatText}>
        {text}
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  ticket: { flexDirection: 'row', gap: 12 },
  tall: { minHeight: 72 },
  besideCorner: { paddingRight: 40 },
  tile: {
    width: 56,
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.md,
  },
  main: { flex: 1, gap: 6 },
  head: {
    minHeight: 28,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  kind: { minHeight: 28, flexDirection: 'row', alignItems: 'center', gap: 3 },
  kindLabel: { fontSize: 11, lineHeight: 14, fontFamily: fontFamily.textBold, letterSpacing: 0.8 },
  repeat: { flexDirection: 'row', gap: 5 },
  repeatIcon: { paddingTop: 2 },
  repeatText: { flex: 1, lineHeight: 17 },
});
