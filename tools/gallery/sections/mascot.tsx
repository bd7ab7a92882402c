/*
 * Shows the live mascot with controls for what it does, then one live mascot for each mood, and
 * last the still pictures. `Stage` owns the chosen mood, pose, look and cue and passes them down,
 * while `Choices` only draws buttons and reports the pressed name. Presses and readiness come back
 * from the mascot through callbacks and are printed as text.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { radius, spacing, useThemeColor } from '@/design';
import {
  LiveMascot,
  Mascot,
  type MascotLook,
  type MascotMood,
  type MascotPose,
  type MascotTrigger,
  useMascotCue,
} from '@/ui/mascot';
import { Press } from '@/ui/primitives/Press';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { Sample } from '../Sample';

export const title = 'Тамиро';

/**
 * Feeds both the buttons in `Stage` and the row of mascots, so a mood added here appears in both.
 */
const MOODS: MascotMood[] = ['idle', 'listening', 'thinking', 'writing', 'happy', 'sleeping'];
const POSES: MascotPose[] = ['stand', 'sit', 'walk'];
const MOVES: MascotTrigger[] = ['wave', 'celebrate', 'poke', 'nod', 'catch', 'jump'];
/**
 * Directions as the mascot takes them: `x` grows to the right and `y` grows downwards, so up is
 * -1.
 */
const LOOKS: Record<string, MascotLook> = {
  ahead: { x: 0, y: 0 },
  left: { x: -1, y: 0 },
  right: { x: 1, y: 0 },
  up: { x: 0, y: -1 },
  down: { x: 0, y: 1 },
};

export default function MascotSamples() {
  return (
    <>
      <Stage />
      <Sample name="Все вместе, один файл" row>
        {MOODS.map((mood) => (
          <LiveMascot key={mood} size={104} mood={mood} accessibilityLabel={`Тамиро: ${mood}`} />
        ))}
      </Sample>
      <Sample name="Картинка: голова, в рост, парит" row>
        <Mascot />
        <Mascot variant="full" />
        <Mascot variant="full" float />
      </Sample>
    </>
  );
}

/** A mascot that plays what is chosen below, and reports when it is ready. */
function Stage() {
  const [mood, setMood] = useState<MascotMood>('idle');
  const [pose, setPose] = useState<MascotPose>('stand');
  // Holds a key of `LOOKS`, not the direction itself, so that the buttons can compare it with
  // their names.
  const [look, setLook] = useState('ahead');
  // Moves are played once through a cue and aren't kept as a choice. `fire` is handed straight to
  // the row of moves, which has no `chosen` and so highlights nothing.
  const [cue, fire] = useMascotCue();
  // Grows by one word with each readiness report. It lives outside the mascot, so the reports of
  // earlier ones remain after a newcomer replaces them.
  const [reports, setReports] = useState<string[]>([]);
  const [presses, setPresses] = useState(0);
  // Used as the mascot's key: going from 0 to 1 unmounts the old mascot and mounts a new one,
  // which has to get ready again. The chosen mood, pose and look stay, as they belong to `Stage`.
  const [newcomers, setNewcomers] = useState(0);

  return (
    <View style={{ gap: spacing.sm }}>
      <View testID="stage" style={{ alignSelf: 'center' }}>
        <LiveMascot
          key={newcomers}
          size={240}
          mood={mood}
          pose={pose}
          look={LOOKS[look]}
          cue={cue}
          onPress={() => setPresses(presses + 1)}
          onReady={(isLive) => setReports([...reports, isLive ? 'живой' : 'картинка'])}
        />
      </View>
      <ThemedText variant="caption">{`Нажатий: ${presses}`}</ThemedText>
      <ThemedText variant="caption">{`Готов: ${reports.join(', ')}`}</ThemedText>
      <Choices names={MOODS} chosen={mood} onChoose={setMood} />
      <Choices names={POSES} chosen={pose} onChoose={setPose} />
      <Choices names={Object.keys(LOOKS)} chosen={look} onChoose={setLook} />
      <Choices names={MOVES} onChoose={fire} />
      <Choices names={['newcomer']} onChoose={() => setNewcomers(newcomers + 1)} />
    </View>
  );
}

/**
 * `Name` ties the three together: with moods in `names`, `onChoose` gets a `MascotMood` and a
 * state setter fits without a cast.
 */
type ChoicesProps<Name extends string> = {
  names: Name[];
  chosen?: Name;
  onChoose: (name: Name) => void;
};

function Choices<Name extends string>({ names, chosen, onChoose }: ChoicesProps<Name>) {
  const palette = useThemeColor();
  return (
    <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: spacing.xs }}>
      {names.map((name) => (
        <Press
          key={name}
          accessibilityRole="button"
          onPress={() => onChoose(name)}
          style={{
            paddingHorizontal: 10,
            paddingVertical: 6,
            borderRadius: radius.full,
            backgroundColor: name === chosen ? palette.accentSoft : palette.track,
          }}
        >
          <ThemedText variant="subhead">{name}</ThemedText>
        </Press>
      ))}
    </View>
  );
}
