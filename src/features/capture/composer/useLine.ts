/*
 * Joins the composer's text, the draft made of it and the two ways out: filing a record or sending
 * a chat message. Typing goes into the smart draft, and `submit` reads the latest state there and
 * picks `file` or `send`. On success both call `seal` and then close the composer, a record after
 * its flight to a tab. Flags for work under way and for a composer that has gone hold back
 * repeated submits and late responses.
 */
import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { trackUsage } from '@/data/analytics/usage';
import { useKnownEvents } from '@/data/records/calendar';
import { useStorePart } from '@/data/stores/createStore';
import { startsAnew } from '@/data/stores/startsAnew';
import type { ComposerPreset, RecordDraft } from '@/time/recordForm/draft';
import { pulseTab } from '@/ui/tabPulse';
import { useOnChange } from '@/ui/useOnChange';
import { useStableCallback } from '@/ui/useStableCallback';
import { composerActionMode } from '../draft/actionMode';
import { draftHasContent, lineDraftAt, useDraftMemory } from '../draft/memory';
import { messageText } from '../draft/messageText';
import type { SmartDraft } from '../draft/smartDraft';
import { useSmartCreate } from '../draft/useSmartCreate';
import { useSmartDraft } from '../draft/useSmartDraft';
import { isAboutKnown } from '../phrase/aboutKnown';
import { type FrequentRecord, frequentPhrase } from '../phrase/frequent';
import { draftReady, isAsk } from '../phrase/kinds';
import { useAsk } from './useAsk';

/**
 * `slot` tells `fly` where to go, and `name` tells pulseTab which tab to pulse.
 */
const CALENDAR = { name: 'calendar', slot: 1 };
const LISTS = { name: 'lists', slot: 2 };
/** By then the composer has faded far enough for the tabs to be visible. */
const PULSE_AFTER_MS = 180;

type Options = {
  preset?: ComposerPreset;
  isClosing: boolean;
  onClose: () => void;
  onSent: (messageId: string) => void;
  fly: (slot: number, onLanded: () => void) => void;
};

/** The text in the composer, the draft made of it, and the ways to send it. */
export function useLine({ preset, isClosing, onClose, onSent, fly }: Options) {
  // Read once at mount, so a later change of `preset` doesn't switch to another remembered draft.
  const [kept] = useState(() => lineDraftAt(preset));
  const [recalled, setRecalled] = useState(kept.get);
  // A remembered state wins, even when it is false. Without one, a preset starts expanded.
  const [expanded, setExpanded] = useState(recalled?.expanded ?? preset !== undefined);
  // The words stay visible until the composer has faded. Its next instance starts without them.
  const [isSent, setSent] = useState(false);

  const smart = useSmartDraft(preset, recalled);
  const { timeZone, hasDraft, hasWords, hasContent, action } = useFacts(smart);
  const create = useSmartCreate({
    timeZone,
    visible: !isClosing,
    recalled: recalled?.attempt,
  });
  // Remains true after a success through `isSent`, so the words can't change while the composer
  // fades.
  const pending = create.pending || isSent;
  useLayoutEffect(() => smart.hold(pending), [smart, pending]);

  // A late response may find another composer in this one's place, which must stay open.
  const hasGone = useHasGone(isClosing);
  const close = useStableCallback(() => {
    if (!hasGone()) onClose();
  });

  // `onSent` is called even if the composer has already gone. A null id only closes it.
  const follow = useStableCallback((messageId: string | null) => {
    close();
    if (messageId !== null) onSent(messageId);
  });

  const knownEvents = useKnownEvents();
  const ask = useAsk(recalled?.externalId ?? null, hasGone);

  // Changed words always get a new chat message id, but the attempt to create a record is
  // forgotten only when startsAnew says so.
  const write = (words: string) => {
    smart.write(words);
    ask.startOver();
    if (startsAnew(words)) create.forget();
    // «Напиши, что купить» is outdated as soon as the text changes.
    if (create.error) create.clearError();
    // Read after the write, so these are the current edits. Emptying the text collapses the ticket
    // only if there is no preset, place or note.
    const { location, note } = smart.get().choices.edits;
    // Text that was typed into the ticket must not go to the next record unseen.
    if (!preset && words.trim() === '' && !location && !note) setExpanded(false);
  };

  // Expansion is set last, because `write('')` may collapse the ticket or leave it open. Clearing
  // `recalled` also turns `canDiscard` off.
  const discard = useStableCallback(() => {
    write('');
    smart.reset();
    setExpanded(preset !== undefined);
    setRecalled(null);
  });

  // During sending or filing the words have to stay until the composer fades, so the line isn't
  // emptied then.
  const onSealed = useStableCallback(() => {
    if (!pending && !ask.pending) discard();
  });
  // Kept with the draft, so that a reopened composer goes on with the same attempt and the same
  // message id.
  const tries = { attempt: create.attempt, externalId: ask.externalId };
  const { seal } = useDraftMemory(kept, smart, { expanded, ...tries }, onSealed);

  // The text now goes out as a message, so an earlier attempt to file it is dropped. The callback
  // also runs for a message that had already arrived, with null as its id.
  const send = () => {
    create.forget();
    return ask.send(messageText(smart.get()), (messageId) => {
      seal();
      setSent(true);
      follow(messageId);
    });
  };

  // Tasks and purchases both land in the lists.
  const file = (record: RecordDraft) => {
    const tab = record.kind === 'event' ? CALENDAR : LISTS;

    // Runs once the record is accepted. For an event: the keyboard goes, the ticket flies to slot
    // 1, the composer closes, `confirm` is called, and the calendar tab pulses 180 ms later.
    const onDone = (confirm: () => void) => {
      const land = () => {
        close();
        // Only now: the toast appears where the ticket was.
        confirm();
        // Nothing clears this timer, so the pulse also comes after the composer has unmounted.
        setTimeout(() => pulseTab(tab.name), PULSE_AFTER_MS);
      };

      seal();
      // With the composer gone there is no ticket to fly, but the confirmation and the pulse still
      // follow.
      if (hasGone()) return land();
      setSent(true);
      // The keyboard covers the tabs.
      Keyboard.dismiss();
      fly(tab.slot, land);
    };
    create.add(record, onDone);
  };

  // State is read at the moment of the call, so the last keystroke counts. An ask goes to Тамиро,
  // and so does text about a known event, but the latter only while no kind has been chosen by
  // hand.
  const submit = useStableCallback(() => {
    const { draft, text, choices, family, today } = smart.get();
    if (!draft || pending || ask.pending || hasGone()) return;
    const isForTamiro =
      isAsk(draft) ||
      (choices.kind === null &&
        isAboutKnown(text, draft, knownEvents(), { members: family, timeZone, today }));
    if (isForTamiro) void send();
    else file(draft);
  });

  const type = useStableCallback((words: string) => {
    if (!pending) write(words);
  });

  // The text is replaced first, then the kind, people and visibility are set as choices on top of
  // it. If `onlyMine` is false, spreading it adds no keys.
  const pick = useStableCallback((record: FrequentRecord) => {
    const { participantIds, onlyMine } = record;
    trackUsage('compose_picked', { kind: 'frequent' });
    write(frequentPhrase(record));
    smart.setKind('event');
    smart.edit({
      added: participantIds,
      ...(onlyMine && { onlyMine, secretWith: participantIds }),
    });
  });

  // An unfinished draft is left as it is, without an error.
  const onTitleSubmit = useStableCallback(() => {
    if (draftReady(smart.get().draft)) submit();
  });

  // «Выбери дату» is outdated as soon as a day is chosen.
  const blamed = useStorePart(smart, ({ choices }) => (create.error ? choices : null));
  // `blamed` is null without an error and holds the choices with one. The error's arrival, null to
  // choices, must not clear it; a step from one set of choices to another does.
  useOnChange(blamed, (now, before) => {
    if (now && before) create.clearError();
  });

  // Chips exist only for people already on the ticket, so a toggle from there means removal.
  const { toggleMember: onDropMember, setOnlyMine: onOnlyMine, setKind: onKind } = smart;
  const clearError = useStableCallback(ask.clearError);
  const onTitle = (title: string) => smart.edit({ title });
  const onExpand = () => setExpanded(true);

  // Offered only for a draft that came back from memory, not for one started in this composer.
  const canDiscard = recalled !== null && !pending && hasContent;

  return {
    smart,
    line: {
      timeZone,
      hasDraft,
      hasText: hasWords,
      mode: action,
      expanded,
      canDiscard,
      isSent,
      isAsking: ask.pending,
      isBusy: pending || ask.pending,
      error: create.error ?? ask.error,
      type,
      pick,
      discard,
      submit,
      close,
      follow,
      clearError,
      hands: { onKind, onDropMember, onOnlyMine, onTitle, onTitleSubmit, onExpand },
    },
  };
}

export type Line = ReturnType<typeof useLine>['line'];

/** What the composer needs to know of its draft. Most keystrokes change none of it. */
function useFacts(smart: SmartDraft) {
  // Each fact has its own subscription. From «мол» to «молоко» `hasWords` stays true and causes no
  // render; text of spaces alone counts as no words.
  return {
    timeZone: useStorePart(smart, ({ household }) => household.timeZone),
    hasDraft: useStorePart(smart, ({ draft }) => draft !== null),
    hasWords: useStorePart(smart, ({ text }) => text.trim() !== ''),
    hasContent: useStorePart(smart, ({ text, choices }) => draftHasContent({ text, ...choices })),
    action: useStorePart(smart, ({ text, draft }) =>
      composerActionMode({ draft, hasText: text.trim() !== '' }),
    ),
  };
}

/**
 * Hands out a function instead of a value, so a callback that ran through a wait sees the present
 * state, not that of its own render.
 */
function useHasGone(isClosing: boolean) {
  const isGone = useRef(false);

  useEffect(() => {
    isGone.current = isClosing;
    // Also runs when `isClosing` changes, but then the effect sets the flag again right away. Only
    // unmounting leaves it true.
    return () => {
      isGone.current = true;
    };
  }, [isClosing]);

  return () => isGone.current;
}
