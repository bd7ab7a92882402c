import { useDeferredValue } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCalendarEvents } from '@/data/records/calendar';
import { spacing } from '@/design';
import { wallFromDayKey } from '@/time/wallDate';
import { AwaitedList } from '@/ui/states/AwaitedList';
import { agendaDays } from '../model/days';
import { queryWindow, shownSpan } from '../model/spans';
import type { Outlook } from '../Outlook';
import { useFiledDays } from '../useFiledDays';
import { Agenda } from './Agenda';

/** Asks for the tab's records, and lists those of the selected days. */
export function AgendaBody({ outlook }: { outlook: Outlook }) {
  const { selectedKey, isMonth, who, timeZone } = outlook;
  const selected = wallFromDayKey(selectedKey);
  const { from, to } = queryWindow(selected, { timeZone });
  const { error, refetch } = useCalendarEvents(from, to);
  const filed = useFiledDays(shownSpan(selected, isMonth), who, timeZone);

  const list = filed ? (
    <Agenda
      days={agendaDays(selected, isMonth, filed.buckets)}
      conflicts={filed.conflicts}
      todayKey={outlook.todayKey}
      members={outlook.members}
      timeZone={timeZone}
    />
  ) : (
    <AwaitedList query={{ error, refetch }} rows={3} />
  );

  // A picked day lights up at once; a week's rows follow without holding up a frame.
  return (
    <View testID="agenda" style={styles.body}>
      {useDeferredValue(list, null)}
    </View>
  );
}

const styles = StyleSheet.create({ body: { paddingHorizontal: spacing.md, paddingTop: 14 } });
