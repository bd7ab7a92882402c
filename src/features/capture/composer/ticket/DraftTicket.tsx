/*
 * Shows the draft as a ticket: the day and time or an icon on the left, with the kind, visibility,
 * title and people next to it. The draft, today's date and the members are read from the typed
 * store, and corrections leave through `hands`, so the ticket keeps no copy of them. useTitlePlace
 * decides whether the title fits beside the left column. Title and people are built once as
 * elements and then put in one of two places.
 */
import { useState } from 'react';
import { StyleSheet, type TextInputInstance, View } from 'react-native';
import type { RecordKind } from '@/time/recordForm/draft';
import { VisibilityPill } from '@/ui/recordForm';
import { useReadFirst } from '@/ui/spoken/useReadFirst';
import { isAskKind } from '../../phrase/kinds';
import { repeatChip, ticketWhen } from '../../phrase/ticketTexts';
import { useTyped } from '../typed';
import { KindSwitch, RepeatLine, TicketIcon } from './marks';
import { PeopleRow } from './PeopleRow';
import { TicketTitle } from './TicketTitle';
import { TicketBand, TicketWhen } from './TicketWhen';
import { useTitlePlace } from './useTitlePlace';

/**
 * With three or more people the chips go below the left column, where their row is wider.
 */
const PEOPLE_BESIDE = 2;
const NOBODY: string[] = [];

const UNNAMED = { event: 'Новое событие', task: 'Новая задача', purchase: 'Новая покупка' };

/** Corrections made in the ticket. */
export type TicketHands = {
  onKind: (kind: RecordKind) => void;
  onDropMember: (memberId: string) => void;
  onOnlyMine: (onlyMine: boolean) => void;
  onTitle: (title: string) => void;
  onTitleSubmit: () => void;
  onExpand: () => void;
};

type Props = {
  hands: TicketHands;
  expanded: boolean;
  /** Leaves the lower right corner to the edit button. */
  cornerReserved: boolean;
};

/** A record as it will be saved. */
export function DraftTicket({ hands, expanded, cornerReserved }: Props) {
  const { onKind, onDropMember, onOnlyMine, onTitle, onTitleSubmit, onExpand } = hands;
  const draft = useTyped(({ outline }) => outline);
  const today = useTyped(({ today }) => today);
  const members = useTyped(({ household }) => household.members);
  // The title is the first field that appears when the ticket is expanded.
  const [isOpenFromStart] = useState(expanded);
  // 'opened' is passed only if the ticket was collapsed at mount and is expanded now. One that
  // mounts expanded passes null for good.
  const title = useReadFirst<TextInputInstance>(expanded && !isOpenFromStart ? 'opened' : null);
  const when = draft && ticketWhen(draft, today);
  const { isUnder: areWordsUnder, letters } = useTitlePlace(when !== null, title);
  // Has to stay below the hooks, which must run in the same order on each render. It also leaves
  // only kinds that have a placeholder in UNNAMED.
  if (!draft || isAskKind(draft.kind)) return null;

  const { kind } = draft;
  const isPurchase = kind === 'purchase';
  const people = isPurchase ? NOBODY : draft.participantIds;
  const repeat = repeatChip(draft, today);
  // The padding goes to whichever block comes last: the chips if there are people, otherwise the
  // words.
  const corner = cornerReserved && styles.besideCorner;

  // People never stand above the title. Three people with a short title: only the chips move down.
  // One person with a long word in the title: both do.
  const arePeopleUnder = areWordsUnder || people.length > PEOPLE_BESIDE;

  // A purchase's title is joined from its items, so it is neither edited nor tapped here.
  const words = (
    <View style={[styles.rows, people.length === 0 && corner]}>
      <TicketTitle
        ref={title}
        placeholder={UNNAMED[kind]}
        letters={letters}
        isEditing={expanded && !isPurchase}
        onExpand={isPurchase ? undefined : onExpand}
        onTitle={onTitle}
        onSubmit={onTitleSubmit}
      />
      {repeat && <RepeatLine text={repeat} />}
    </View>
  );
  const chips = people.length > 0 && (
    <PeopleRow
      people={people}
      members={members}
      stars={draft.reward?.stars ?? 0}
      onDrop={onDropMember}
      style={corner}
    />
  );

  // Opposite conditions put each block in exactly one place. Changing the place changes the parent
  // and remounts the block, which is why useTitlePlace waits while the title is focused.
  return (
    <View style={[styles.columns, cornerReserved && styles.tall]}>
      {when && <TicketBand people={people} members={members} />}
      <View style={styles.main}>
        <View style={styles.columns}>
          {when ? <TicketWhen {...when} /> : <TicketIcon isPurchase={isPurchase} />}
          <View style={styles.main}>
            <View style={styles.head}>
              <KindSwitch kind={kind} onKind={onKind} />
              <VisibilityPill onlyMine={draft.onlyMine === true} onChange={onOnlyMine} />
            </View>
            {!areWordsUnder && words}
            {!arePeopleUnder && chips}
          </View>
        </View>
        {areWordsUnder && words}
        {arePeopleUnder && chips}
      </View>
    </View>
  );
}

/**
 * useTitlePlace counts on the gap of 12 in `columns`: its BAND is 5 + 12 and its ICON 56 + 12.
 * Change them together.
 */
const styles = StyleSheet.create({
  rows: { gap: 6 },
  columns: { flexDirection: 'row', gap: 12 },
  tall: { minHeight: 72 },
  besideCorner: { paddingRight: 40 },
  main: { flex: 1, gap: 6 },
  head: {
    minHeight: 28,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
});
