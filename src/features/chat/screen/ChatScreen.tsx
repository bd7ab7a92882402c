/*
 * Puts the chat screen together and decides what its parts may show. The history from `useTalk`
 * and the user's own queued messages give `waiting`, which says whether a question is still open.
 * That one value sets the header's state, the mascot's look, the quick replies and the input's
 * placeholder. The composer and the camera are created here because both the welcome and the dock
 * use them. While the camera is open, the header is told that it is covered, and the list and dock
 * are hidden from screen readers.
 */
import { useState } from 'react';
import { KeyboardAvoidingView, StyleSheet, View } from 'react-native';
import type { ChatEntry } from '@/contracts/chat/entries';
import { getZonedParts } from '@/contracts/rules/zonedTime';
import { useConnectivity } from '@/data/offline/connectivity';
import { needsMember } from '@/data/offline/outbox';
import { useZoneHere } from '@/data/stores/useZoneHere';
import { useThemeColor } from '@/design';
import { offlineChatStatus, waitingCount } from '@/shell/banners/offlineWording';
import { useNow } from '@/time/useNow';
import { dayRange } from '@/time/wallDate';
import { KEYBOARD_AVOIDING_BEHAVIOR } from '@/ui/keyboard';
import { useMascotCue } from '@/ui/mascot';
import { useReaderBack } from '@/ui/spoken/useReaderBack';
import { SkyBackdrop, SkyFade, useSky } from '@/ui/states/Sky';
import { useWritingState, WritingReportProvider } from '../entries/memory/writingReport';
import { CalendarFlightProvider } from '../flight/CalendarFlightProvider';
import { useOwnMessages } from '../messages/useOwnMessages';
import { awaitingAnswer, quickReplies } from '../model/awaiting';
import { headerState, mascotMood } from '../model/headerState';
import type { ChatSuggestion } from '../model/suggestions';
import { ChatWelcome } from '../welcome/ChatWelcome';
import { ChatBody } from './ChatBody';
import { ChatCamera, useChatCamera } from './dock/ChatCamera';
import { ChatDock } from './dock/ChatDock';
import { useChatComposer, useIsSending } from './dock/useChatComposer';
import { ChatHeader } from './header/ChatHeader';
import { LIST_FADE } from './list/ChatList';
import { useAnswersHeard } from './useAnswersHeard';
import { useCelebration } from './useCelebration';
import { useMarkShown } from './useMarkShown';
import { useTalk } from './useTalk';

const SKY_BAND = 200;
/**
 * Shared constants instead of a new `[]` in each render: code that compares by identity sees no
 * change while there is no history or no reply to offer.
 */
const NO_ENTRIES: readonly ChatEntry[] = [];
const NO_REPLIES: readonly ChatSuggestion[] = [];
const AT_THE_INPUT = { x: 0, y: 0.8 };

export function ChatScreen() {
  const { background } = useThemeColor();
  const now = useNow();
  const timeZone = useZoneHere();
  // One set of clock parts serves two purposes. The hour picks the sky, and the date gives
  // `dayRange` the start of the day for `ChatBody`. At 09:15 and 09:16 that start is the same
  // number, although `now` has changed.
  const clock = getZonedParts(now, timeZone);
  const sky = useSky(clock.hour);
  const [headerHeight, setHeaderHeight] = useState(0);

  const { talk, thinking, above, error, retry, loadOlder } = useTalk();
  const entries = talk?.entries ?? NO_ENTRIES;
  // Gets null, not `NO_ENTRIES`, so that a history that hasn't loaded stays distinct from an empty
  // one. The same holds for `useCelebration` below.
  const own = useOwnMessages(talk?.entries ?? null);
  const offline = offlineChatStatus(useConnectivity(), waitingCount(own.items));
  // Looks at the loaded history alone, while `waiting` also looks at the queue. With an empty
  // queue `every` is true, so both agree. Once a queued item fails `needsMember`, `asked` stays
  // true but `waiting` turns false, and the dock then offers neither replies nor starters.
  const asked = awaitingAnswer(entries);
  // A question takes one answer. A second one, sent before the history has the first, would be
  // understood as a new message.
  const waiting = asked && own.items.every(needsMember);
  useMarkShown(entries);

  const composer = useChatComposer();
  const sending = useIsSending(composer);
  const camera = useChatCamera();
  const readers = useReaderBack(camera.isOpen);
  // The callback reads the text at the moment it is called. Subscribing to it here would re-render
  // the whole screen on each keystroke.
  useAnswersHeard(talk, camera.isOpen, () => composer.state.get().text !== '');

  const [cue, setCue] = useMascotCue();
  const celebrate = () => setCue('celebrate');
  useCelebration(talk?.entries ?? null, celebrate);
  // `report` goes down to the components under `ChatBody` through the provider, and `writing`
  // comes back up for the header and the mood.
  const { writing, report } = useWritingState(celebrate);
  const mood = mascotMood({ writing, thinking });
  // A mood other than idle leaves the look undefined, even while an answer is awaited.
  const look = mood === 'idle' && waiting ? AT_THE_INPUT : undefined;

  return (
    <View style={[styles.fill, { backgroundColor: background }]}>
      <CalendarFlightProvider entries={entries}>
        <SkyBackdrop look={sky} height={SKY_BAND} />
        <ChatHeader
          {...headerState({ offline, writing, sending, thinking, waiting })}
          news={offline ?? thinking?.label ?? null}
          isCovered={camera.isOpen}
          live={{ mood, look, cue }}
          ink={sky.ink}
          sub={sky.sub}
          onHeight={setHeaderHeight}
        />
        <KeyboardAvoidingView
          {...readers}
          aria-hidden={camera.isOpen}
          behavior={KEYBOARD_AVOIDING_BEHAVIOR}
          style={styles.fill}
        >
          <WritingReportProvider report={report}>
            <ChatBody
              talk={talk}
              error={error}
              onRetry={retry}
              thinking={thinking}
              above={above}
              own={own}
              today={dayRange(clock, { timeZone }).from.getTime()}
              timeZone={timeZone}
              fade={<SkyFade look={sky} band={SKY_BAND} top={headerHeight} height={LIST_FADE} />}
              welcome={
                <ChatWelcome
                  now={now}
                  timeZone={timeZone}
                  onFill={composer.fill}
                  onCamera={camera.open}
                  onAsk={composer.submit}
                />
              }
              onOlder={loadOlder}
            />
          </WritingReportProvider>
          <ChatDock
            composer={composer}
            mayStart={entries.length > 0 && !asked}
            replies={waiting ? quickReplies(entries, now, timeZone) : NO_REPLIES}
            waiting={waiting}
            onCamera={camera.open}
          />
        </KeyboardAvoidingView>
        <ChatCamera camera={camera} />
      </CalendarFlightProvider>
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
