import { type ComponentProps, useDeferredValue } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacing } from '@/design';
import { wallFromDayKey } from '@/time/wallDate';
import { AwaitedList } from '@/ui/states/AwaitedList';
import { agendaDays } from '../model/days';
import { shownSpan } from '../model/spans';
import type { Outlook } from '../Outlook';
import { useFiledDays } from '../useFiledDays';
import { Agenda, type TappedDay } from './Agenda';

type Props = Pick<ComponentProps<typeof AwaitedList>, 'query'> & {
  outlook: Outlook;
  /** The day to whose heading the screen reader moves. */
  tapped: TappedDay | null;
};

/** The records of the selected days, or the reason why there are none yet. */
export function AgendaBody({ outlook, tapped, query }: Props) {
  const { selectedKey, isMonth, who, timeZone } = outlook;
  const selected = wallFromDayKey(selectedKey);
  const filed = useFiledDays(shownSpan(selected, isMonth), who, timeZone);

  const list = filed ? (
    <Agenda
      days={agendaDays(selected, isMonth, filed.buckets)}
      conflicts={filed.conflicts}
      todayKey={outlook.todayKey}
      members={outlook.members}
      who={who}
      tapped={tapped}
      timeZone={timeZone}
    />
  ) : (
    <AwaitedList query={query} rows={3} hasMascot={false} />
  );

  // Deferred: a picked day is highlighted at once, and a week's rows don't block a frame.
  return (
    <View testID="agenda" style={styles.body}>
      {useDeferredValue(list, null)}
    </View>
  );
}

const styles = StyleSheet.create({ body: { paddingHorizontal: spacing.md, paddingTop: 14 } });
