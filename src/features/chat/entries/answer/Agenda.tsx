import { StyleSheet, View } from 'react-native';
import type { AnswerEvents } from '@/time/answerView';
import { RecordRow } from '@/ui/records/RecordRow';
import { spokenRecord } from '@/ui/records/spokenRecord';
import { SubHeading } from '@/ui/screen/SubHeading';
import { AssistantText, ChatCard, openFromChat } from '../../turn';

/** Keeps the column of times free, so that titles without a time are aligned with the others. */
const NO_TIME = '\u00A0';

/** «Нашёл 3 записи:» and the records, day by day. */
export function Agenda({ events: { head, groups } }: { events: AnswerEvents }) {
  const hasTimes = groups.some(({ items }) => items.some(({ time }) => time !== ''));
  return (
    <>
      <AssistantText>{`${head}:`}</AssistantText>
      <ChatCard>
        {groups.map(({ key: dayKey, day, items }) => (
          // The same day can occur twice, its first record can't.
          <View key={items[0]?.key} style={styles.day}>
            <SubHeading>{day ?? 'Без даты'}</SubHeading>
            {items.map(({ key, time, title, meta }) => (
              <RecordRow
                key={key}
                size="compact"
                time={time || (hasTimes ? NO_TIME : undefined)}
                title={title}
                titleLines={2}
                selectable
                meta={meta.join(' · ')}
                accessibilityLabel={spokenRecord({
                  title: `${time} ${title}`.trim(),
                  details: meta,
                })}
                {...(dayKey !== '' && {
                  accessibilityHint: 'Открыть день в календаре',
                  onPress: () => openFromChat(`/calendar?day=${dayKey}`),
                })}
              />
            ))}
          </View>
        ))}
      </ChatCard>
    </>
  );
}

const styles = StyleSheet.create({ day: { gap: 2 } });
