/*
 * Tells a member what they may not have noticed yet: news of the app and relatives who have
 * joined, plus whether they have ever used voice. What has been seen is kept in the member's
 * seenHints, one list for both news ids and member ids. The GET filters by it, and both POSTs add
 * to it through markSeen.
 */
import {
  hintsQuerySchema,
  hintsResponseSchema,
  joinedNoticeIdSchema,
  newsIdSchema,
  newsReadRequestSchema,
} from '@/contracts/hints';
import { check, type Endpoints } from '../endpoints';
import type { MemberRow } from '../store/rows';
import type { Service } from '../store/service';

/** News is only for members who joined before the change: for later ones it isn't new. */
const NEWS = [
  {
    since: '2025-03-01T00:00:00.000Z',
    item: {
      id: 'voice-notes',
      text: 'Список покупок теперь можно наговорить — разложу по строчкам.',
      cta: 'Попробовать',
    },
  },
];

export function hintsEndpoints({ store }: Service, { member }: Endpoints) {
  const markSeen = (me: MemberRow, id: string) => {
    // Marking the same hint twice writes nothing.
    if (!me.seenHints.includes(id)) store.members.put({ ...me, seenHints: [...me.seenHints, id] });
  };

  member('GET /hints', { query: hintsQuerySchema, reply: hintsResponseSchema }, ({ me }) => {
    const isNew = ({ id }: { id: string }) => !me.seenHints.includes(id);
    // Unfiltered, because the inviter's name is looked up here as well. It becomes null if the
    // inviter is no longer in the family.
    const members = store.members.ofFamily(me.familyId);
    // Moments are compared as strings, which follows time only while they share one ISO format.
    // Whoever joined in February 2025 gets the item of 1 March; whoever joined on 2 March doesn't.
    return {
      facts: {
        voiceUsed: store.chat
          .where('memberId', me.id)
          .some(({ entry }) => entry.kind === 'user' && entry.inputType === 'voice'),
      },
      news: NEWS.filter(({ since, item }) => me.joinedAt < since && isNew(item)).map(
        ({ item }) => item,
      ),
      joined: members
        // Only people who joined after this member, with somebody's invite.
        .filter((one) => one.invitedById && one.joinedAt > me.joinedAt && isNew(one))
        .map((one) => ({
          id: one.id,
          memberId: one.id,
          memberName: one.profile.displayName,
          invitedByYou: one.invitedById === me.id,
          invitedByName:
            members.find(({ id }) => id === one.invitedById)?.profile.displayName ?? null,
          inviteExhausted: one.inviteExhausted,
        })),
    };
  });

  member('POST /hints/news/:newsId/read', { body: newsReadRequestSchema }, ({ me, part }) =>
    markSeen(me, check(newsIdSchema, part('newsId'))),
  );

  // The notice's id is the id of the member who joined, as the GET gave it out.
  member('POST /hints/joined/:noticeId/seen', {}, ({ me, part }) =>
    markSeen(me, check(joinedNoticeIdSchema, part('noticeId'))),
  );
}
