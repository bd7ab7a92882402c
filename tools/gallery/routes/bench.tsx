/*
 * Measures how long React takes to mount 200 copies of a component. Rendering the page puts two
 * globals in place: `kinds` lists the names, and `bench(name)` swaps the copies in and out and
 * returns the best time per copy in microseconds.
 */
import { useState } from 'react';
import { flushSync } from 'react-dom';
import { Pressable, Text, View } from 'react-native';
import { PressScale } from '@/ui/primitives/PressScale';
import { PeopleMark } from '@/ui/records/PeopleMark';
import { RecordMarks } from '@/ui/records/RecordMarks';
import { RecordRow } from '@/ui/records/RecordRow';
import { people } from '../people';

const press = () => {};
/**
 * The row kinds differ by one feature at a time, so subtracting rowPlain from rowPress, for
 * example, gives the cost of making a row pressable.
 */
const kinds: Record<string, () => React.ReactNode> = {
  none: () => null,
  view: () => <View />,
  text: () => <Text>a</Text>,
  pressable: () => <Pressable onPress={press} />,
  pressScale: () => <PressScale onPress={press} />,
  people3: () => <PeopleMark people={people.slice(0, 3)} />,
  marks: () => (
    <RecordMarks entry={{ seriesId: 'a', visibility: 'PRIVATE' }} color="#000" size={12} />
  ),
  rowPlain: () => <RecordRow time="18:30" title="Плавание" meta="Бассейн" />,
  rowPress: () => <RecordRow time="18:30" title="Плавание" meta="Бассейн" onPress={press} />,
  rowPeople: () => (
    <RecordRow
      time="18:30"
      title="Плавание"
      meta="Бассейн"
      onPress={press}
      people={people.slice(0, 3)}
    />
  ),
  rowMarks: () => (
    <RecordRow
      time="18:30"
      title="Плавание"
      meta="Бассейн"
      onPress={press}
      marks={
        <RecordMarks entry={{ seriesId: 'a', visibility: 'PRIVATE' }} color="#000" size={12} />
      }
    />
  ),
  rowFull: () => (
    <RecordRow
      time="18:30"
      title="Плавание"
      meta="Бассейн"
      onPress={press}
      people={people.slice(0, 3)}
      marks={
        <RecordMarks entry={{ seriesId: 'a', visibility: 'PRIVATE' }} color="#000" size={12} />
      }
    />
  ),
};
export default function Bench() {
  const [kind, setKind] = useState('none');
  (globalThis as any).bench = (k: string) => {
    // Starts above any real round. Taking the minimum drops rounds that other work slowed down.
    let best = 1e9;
    for (let i = 0; i < 25; i++) {
      // Unmounts the previous copies before the clock starts. Without flushSync React could batch
      // both updates, and the round would measure no mounting.
      flushSync(() => setKind('none'));
      const t = performance.now();
      flushSync(() => setKind(k));
      best = Math.min(best, performance.now() - t);
    }
    flushSync(() => setKind('none'));
    // Milliseconds become microseconds, divided by the number of copies: a best round of 10 ms
    // gives 50 per copy. The 200 must match the length of the list below.
    return (best * 1000) / 200;
  };
  (globalThis as any).kinds = Object.keys(kinds);
  return (
    <View style={{ height: 800, overflow: 'hidden' }}>
      {kind !== 'none' && Array.from({ length: 200 }, (_, i) => <Item key={i} kind={kind} />)}
    </View>
  );
}
function Item({ kind }: { kind: string }) {
  // A name that isn't in the table throws during the render.
  return kinds[kind]!();
}
