/*
 * Shows record rows and the marks for people in the forms they take in lists: long titles,
 * conflicts, overdue and done records, compact rows and actions. It keeps no state, so what
 * differs between samples is only the props. People come from a shared list and are cut to the
 * number each sample needs, and the colours of the strips are cut from the family palette in the
 * same way.
 */
import { View } from 'react-native';
import { memberPalette, radius, shadows, useThemeColor } from '@/design';
import { ChevronRightIcon, PinIcon } from '@/design/icons';
import { Button } from '@/ui/primitives/Button';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { MemberStrip } from '@/ui/records/MemberStrip';
import { PeopleMark } from '@/ui/records/PeopleMark';
import { PersonDot } from '@/ui/records/PersonDot';
import { RecordMarks } from '@/ui/records/RecordMarks';
import { RecordRow } from '@/ui/records/RecordRow';
import { people } from '../people';
import { Sample } from '../Sample';

export const title = 'Записи и люди';

/**
 * Passing a handler is what matters here, not what it does: some rows and one of the dots get it
 * and the others don't, so both kinds can be compared.
 */
const press = () => {};

export default function Records() {
  const palette = useThemeColor();
  // The card look is given to the sample around the rows, as the rows are shown on a surface and
  // not on the page's own background.
  const card = { backgroundColor: palette.surface, borderRadius: radius.card, ...shadows.card };
  // One element for a record that is both repeated and private. It is used in two rows, which is
  // fine, since a React element is only a description and each place mounts its own copy.
  const marks = (
    <RecordMarks
      entry={{ seriesId: 'swimming', visibility: 'PRIVATE' }}
      color={palette.tertiaryLabel}
      size={12}
    />
  );

  // Long titles and second lines are deliberate, to show how a row cuts or wraps them;
  // `titleLines={2}` is set on one of them only. `slice` stops at the end of the list, so with
  // fewer than five people the larger marks would repeat the same group and not fail. The dots
  // index the list directly and so need the fallback name. The strips get three, two and one
  // colours: `slice(3, 5)` takes the fourth and fifth, since the end isn't included.
  return (
    <>
      <Sample name="RecordRow" style={card}>
        <View>
          <RecordRow
            time="18:30"
            timeSub="1 ч"
            title="Плавание"
            marks={marks}
            meta="Бассейн «Дельфин»"
            people={people.slice(0, 2)}
            onPress={press}
          />
          <RecordRow
            time="Весь день"
            title="День рождения бабушки Константина Вячеславовича в Екатеринбурге"
            marks={marks}
            meta="Ресторан на набережной, второй этаж, спросить у администратора"
            people={people.slice(0, 4)}
            onPress={press}
          />
          <RecordRow
            time="9:00"
            title="Родительское собрание, после которого надо забрать сменку и форму"
            titleLines={2}
            meta="Накладка с «Врач»"
            metaTone="conflict"
            people={people.slice(0, 3)}
            trailing={<ChevronRightIcon size={18} color={palette.chevron} />}
          />
          <RecordRow time="12:00" title="Оплатить садик" done meta="Просрочено" metaTone="danger" />
          <RecordRow
            lead={<PinIcon color={palette.accentText} />}
            time="не видно"
            title="Код от домофона 2580"
            size="large"
            selectable
            metaSlot={<ThemedText variant="caption">Свой вид второй строки</ThemedText>}
            people={people.slice(0, 5)}
          />
          <RecordRow
            time="20:15"
            title="Вынести мусор"
            actions={
              <>
                <Button title="Позже" variant="soft" />
                <Button title="Готово" />
              </>
            }
          />
        </View>
      </Sample>
      <Sample name="compact">
        <RecordRow size="compact" title="Молоко, 2 пакета" people={people.slice(2, 3)} />
        <RecordRow size="compact" title="Хлеб" done />
      </Sample>
      <Sample name="PersonDot: 20, 24, 32, 40, 72, кнопка" row>
        {[20, 24, 32, 40, 72].map((size, index) => (
          <PersonDot key={size} size={size} name={people[index]?.name ?? ''} color="#5C7FB8" />
        ))}
        <PersonDot size={40} name="Ася" color="#C06A86" onPress={press} />
      </Sample>
      <Sample name="PeopleMark: 1, 2, 3, 4, 5" row style={{ gap: 20 }}>
        {[1, 2, 3, 4, 5].map((count) => (
          <PeopleMark key={count} people={people.slice(0, count)} />
        ))}
      </Sample>
      <Sample name="MemberStrip" row>
        <MemberStrip
          colors={memberPalette.slice(0, 3)}
          style={{ width: 160, height: 6, borderRadius: 3 }}
        />
        <MemberStrip
          vertical
          colors={memberPalette.slice(3, 5)}
          style={{ width: 4, height: 40, borderRadius: 2 }}
        />
        <MemberStrip
          colors={memberPalette.slice(0, 1)}
          style={{ width: 60, height: 6, borderRadius: 3 }}
        />
      </Sample>
    </>
  );
}
