/*
 * Gathers the day's data, the reminder inbox and the consent state once, at the top, and hands
 * them down to the sky header, the speech bubbles and the blocks below. The data hook has to run
 * first: the sky is chosen from its hour, and the speech hook takes both it and the inbox. That
 * speech hook also supplies the props of two sheets, which lie outside the scroll view with the
 * star layer and the push prompt. Blocks that depend on a child, on consent or on the first paint
 * are left out until their condition holds.
 */
import { router, useIsFocused } from 'expo-router';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useConsentInFront } from '@/data/family/consent';
import { useFirstPaintDone } from '@/data/stores/firstPaint';
import { spacing, useThemeColor } from '@/design';
import { weekdayLower } from '@/time/labels';
import { dayKey } from '@/time/wallDate';
import { FLOATING_BAR_CLEARANCE } from '@/ui/barMetrics';
import { later } from '@/ui/later';
import { KidToday } from '@/ui/rewards/kid/KidToday';
import { StarPill } from '@/ui/rewards/kid/StarPill';
import { StarFlightLayer } from '@/ui/rewards/motion/StarFlightLayer';
import { memberRoute } from '@/ui/screen/cardRoutes';
import { SkyBackdrop, useSky } from '@/ui/states/Sky';
import { useTodaySpeech } from './answers/useTodaySpeech';
import { DayFeed } from './blocks/DayFeed';
import { DaySection } from './blocks/DaySection';
import { PurchasesTile } from './blocks/PurchasesTile';
import { TasksTile } from './blocks/TasksTile';
import { TodayFocus } from './blocks/TodayFocus';
import { ConsentNote } from './consent/ConsentNote';
import { FOCUS_OVERLAP, SKY_HEADER_H } from './header/geometry';
import { SkyHeader } from './header/SkyHeader';
import { ReminderNotes } from './inbox/ReminderNotes';
import { UnsentNote } from './inbox/UnsentNote';
import { useReminderInbox } from './inbox/useReminderInbox';
import { noticeScroll, noticeTouch } from './mascot/glance';
import { type TodayData, useTodayData } from './useTodayData';

/**
 * The import sits inside the callback, so importing this screen doesn't itself load the prompt.
 * `then` picks the named export out of the module object.
 */
const PushPreprompt = later(() =>
  import('./preprompt/PushPreprompt').then((file) => file.PushPreprompt),
);

const TelegramLinkSheet = later(() =>
  import('@/ui/members/telegram/TelegramLinkSheet').then((file) => file.TelegramLinkSheet),
);

const LeaveFamilySheet = later(() =>
  import('@/ui/answers/LeaveFamilySheet').then((file) => file.LeaveFamilySheet),
);

export function TodayScreen() {
  const { background } = useThemeColor();
  // Used twice: as padding, so the header starts below the status bar, and in the backdrop's
  // height, so the sky still fills the strip behind that bar.
  const { top } = useSafeAreaInsets();
  const isFirstPaintDone = useFirstPaintDone();
  const day = useTodayData();
  // Worked out once and given to both the backdrop and the header, so the two can't show different
  // skies.
  const sky = useSky(day.hour);
  // Compared strictly below: `false` shows the note and `true` allows the push prompt. A value
  // that is neither shows neither.
  const consent = useConsentInFront(useIsFocused());
  // The speech, the header and the notes share this one inbox.
  const inbox = useReminderInbox();
  const { bubbles, onAnswer, telegram, leaving } = useTodaySpeech(day, inbox);
  const { model, members, timeZone, child } = day;

  return (
    <View onStartShouldSetResponderCapture={noticeTouch} style={styles.screen}>
      <ScrollView
        onScroll={noticeScroll}
        scrollEventThrottle={120}
        showsVerticalScrollIndicator={false}
        style={{ backgroundColor: background }}
        contentContainerStyle={{ paddingTop: top, paddingBottom: FLOATING_BAR_CLEARANCE }}
      >
        <SkyBackdrop look={sky} height={top + SKY_HEADER_H} />
        <SkyHeader
          day={day}
          sky={sky}
          bubbles={bubbles}
          onAnswer={onAnswer}
          inbox={inbox}
          accessory={<OwnStars day={day} />}
        />
        <View testID="blocks" style={styles.blocks}>
          <TodayFocus
            query={day.events}
            isKnown={day.isKnown}
            focus={model.focus}
            today={day.today}
            members={members}
            timeZone={timeZone}
          />
          {consent === false && <ConsentNote />}
          <UnsentNote />
          <ReminderNotes inbox={inbox} now={day.now} />
          {child && (
            <KidToday child={child} tasks={day.taskList} overview={day.overview} now={day.now} />
          )}
          <DayFeed
            title={model.laterTitle}
            entries={model.later}
            dayKey={dayKey(model.focus?.mode === 'tomorrow' ? day.tomorrow : day.today)}
            conflicts={model.conflicts}
            overdue={model.overdue}
            members={members}
            timeZone={timeZone}
          />
          <View style={styles.tiles}>
            <TasksTile
              isKnown={day.tasks !== undefined}
              done={day.progress.done}
              total={day.progress.total}
              next={day.nextTask?.title}
              overdue={model.overdue.size}
            />
            <PurchasesTile toBuy={day.toBuy} />
          </View>
          {/* Below the tab bar on most phones, so the first render can do without it. */}
          {isFirstPaintDone && (
            <DaySection
              title={`ЗАВТРА, ${weekdayLower(day.tomorrow).toUpperCase()}`}
              entries={model.tomorrow}
              dayKey={dayKey(day.tomorrow)}
              members={members}
              timeZone={timeZone}
            />
          )}
        </View>
      </ScrollView>
      {child && <StarFlightLayer />}
      <PushPreprompt isAllowed={consent === true} />
      <TelegramLinkSheet {...telegram} />
      <LeaveFamilySheet {...leaving} />
    </View>
  );
}

/** A child's star balance, shown once the family uses stars. */
function OwnStars({ day: { child, stars, overview } }: { day: TodayData }) {
  // Null stars hide the pill, but a balance of 0 doesn't, which is why this isn't a plain
  // truthiness check. An overview that hasn't loaded counts as not started. Past this line `child`
  // is known to exist, and the route below needs its id.
  if (!child || stars === null || !overview?.started) return null;
  return <StarPill count={stars} onPress={() => router.navigate(memberRoute(child.id))} />;
}

/**
 * The negative margin pulls the first block up over the header's lower edge by `FOCUS_OVERLAP`, so
 * the header's content needs that much free room at the bottom.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  blocks: { marginTop: -FOCUS_OVERLAP, paddingHorizontal: spacing.md, gap: 20 },
  tiles: { flexDirection: 'row', gap: 10 },
});
