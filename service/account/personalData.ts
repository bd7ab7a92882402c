/*
 * Collects one member's data from the family's tables into the shape of the export contract. Rows
 * are narrowed to the member first: chat by its owner, lists and memories by their author, and
 * events by authorship or participation. Records and series share the same description of an
 * event, and a series is exported only through an event that has already passed this choice.
 * Nothing is written to the store.
 */
import type { ChatEntry } from '@/contracts/chat/entries';
import type { PersonalDataExport } from '@/contracts/dataExport';
import { PERSONAL_DATA_EXPORT_VERSION } from '@/contracts/exportArchive';
import { decodeReminder } from '@/contracts/reminders';
import { repeatPhrase } from '@/contracts/rules/repeats';
import { canSee } from '../members/visibility';
import { MESSAGE_TYPES } from '../messages/chatBook';
import { repeatIdOf } from '../records/repeatRule';
import { found } from '../store/refusal';
import type { EventRow, MemberRow } from '../store/rows';
import type { Service } from '../store/service';

/**
 * Returns a list of one line or none, so that `flatMap` drops the entries that aren't speech.
 * Besides the member's own messages only plain chat replies are kept.
 */
function spoken(entry: ChatEntry): PersonalDataExport['conversation'] {
  const at = entry.createdAt;
  if (entry.kind === 'user') {
    return [{ at, from: 'member', messageType: MESSAGE_TYPES[entry.inputType], text: entry.text }];
  }
  if (entry.type !== 'chat_reply') return [];
  return [{ at, from: 'tamiro', messageType: null, text: entry.payload.text }];
}

/** What the service stores about a member, without ids. */
export function personalData({ store, now }: Service, me: MemberRow): PersonalDataExport {
  const { profile, familyId } = me;
  const family = found(store.families.get(familyId));
  // Covers only those who are in the family now. A participant who has left has no name here and
  // appears as an empty string.
  const names = new Map(
    store.members.ofFamily(familyId).map(({ id, profile: { displayName } }) => [id, displayName]),
  );
  // Goes by authorship alone, so what others wrote is left out even if the member can see it. Rows
  // with a null author match nobody.
  const mine = <Row extends { visibility: string; authorMemberId: string | null }>(rows: Row[]) =>
    rows.filter((row) => row.authorMemberId === me.id);
  // Both conditions must hold: being a participant isn't enough if `canSee` hides the event, and
  // seeing a relative's event doesn't make it the member's own.
  const events = store.events
    .ofFamily(familyId)
    .filter((row) => canSee(me, row))
    .filter((row) => row.authorId === me.id || row.participantIds.includes(me.id));

  const plan = (row: EventRow) => ({
    type: row.recordType,
    title: row.title,
    timezone: row.timezone,
    location: row.location,
    description: row.description,
    visibility: row.visibility,
    participants: row.participantIds.map((id) => names.get(id) ?? ''),
    reminders: row.reminderOffsetsMin.map(decodeReminder),
    rewardStars: row.rewardStars ?? null,
    createdAt: row.createdAt,
  });

  // A messenger is listed only if both its id and `linkedAt` are present. Unbinding clears the id
  // but not the date, so the date alone proves nothing. A memory is `about` its label if it has
  // one, otherwise the name of its subject, otherwise null.
  return {
    schemaVersion: PERSONAL_DATA_EXPORT_VERSION,
    exportedAt: now().toISOString(),
    family: { name: family.name, timezone: family.timezone },
    profile: {
      ...profile,
      notifyMessenger: profile.notifyMessenger ?? false,
      createdAt: me.joinedAt,
      messengers:
        profile.messengerUserId && me.linkedAt
          ? [
              {
                messenger: 'telegram',
                userId: profile.messengerUserId,
                username: profile.messengerUsername,
                linkedAt: me.linkedAt,
              },
            ]
          : [],
    },
    consents: me.consent ? [me.consent] : [],
    conversation: store.chat.where('memberId', me.id).flatMap(({ entry }) => spoken(entry)),
    conversationSummary: null,
    records: events.map((row) => ({
      ...plan(row),
      startsAt: row.startsAt,
      endsAt: row.endsAt,
      allDay: row.allDay ?? false,
      status: row.status,
      completedAt: row.completedAt,
      fromSeries: row.seriesId !== undefined,
    })),
    series: store.series.ofFamily(familyId).flatMap(({ id, repeat }) => {
      // The title, place and participants of a series come from the first of the chosen events
      // that belongs to it.
      const first = events.find((row) => repeatIdOf(row) === id);
      // The member has no part in this series, or none of its events are left to describe it.
      if (!first) return [];
      // The last day is a date without a time, so it becomes midnight in UTC, and the phrase is
      // built in UTC as well. In a zone west of it, 2025-03-31 would turn into 30 March.
      const endsOn = repeat.endsOn ? (`${repeat.endsOn}T00:00:00.000Z` as const) : null;
      return [
        {
          ...plan(first),
          repeats: repeatPhrase({ ...repeat, endsOn }, 'UTC'),
          timeMinutes: null,
          durationMin: null,
          endsOn,
        },
      ];
    }),
    notes: mine(store.notes.ofFamily(familyId)),
    purchases: mine(store.purchases.ofFamily(familyId)),
    memories: mine(store.memory.ofFamily(familyId)).map((item) => ({
      ...item,
      about: item.label ?? (item.subjectMemberId && names.get(item.subjectMemberId)) ?? null,
      hidden: false,
    })),
    feedback: store.chat.where('memberId', me.id).flatMap(({ memo }) => memo.feedback ?? []),
    activity: [],
  };
}
