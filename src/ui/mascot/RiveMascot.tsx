import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { CUE_STALE_MS, type MascotCue } from './cues';
import type { MascotLook, MascotMood, MascotPose } from './pose';
import { rive } from './rive';
import { endsInSmile, useRests } from './useRests';

type Props = {
  size: number;
  mood: MascotMood;
  pose?: MascotPose;
  look?: MascotLook;
  cue?: MascotCue;
  paused?: boolean;
  frugal?: boolean;
  onReady: () => void;
  onError: () => void;
};

type File = Awaited<ReturnType<typeof rive.load>>;

// All live mascots share one file. A failed load is forgotten, so that the next mascot retries.
let sharedLoad: Promise<File> | undefined;

function loadOnce() {
  sharedLoad ??= rive.load().catch((error) => {
    sharedLoad = undefined;
    throw error;
  });
  return sharedLoad;
}

/** The animation itself. Only this component needs the Rive runtime, which is loaded with it. */
export default function RiveMascot({
  size,
  mood,
  pose = 'stand',
  look: { x, y } = { x: 0, y: 0 },
  cue,
  paused = false,
  frugal = false,
  onReady,
  onError,
}: Props) {
  const [file, setFile] = useState<File>();
  const [isPlaying, setPlaying] = useState(false);
  const { inputs, hasFailed } = rive.useInputs(file);
  const handled = useRef<MascotCue>(undefined);
  const fail = useEffectEvent(onError);
  const wishes = { mood, pose, key: `${mood} ${pose} ${x} ${y} ${cue?.at}` };
  // While paused, new inputs wait: the player takes a moment to stop, and he would begin to move.
  const isHeld = paused && isPlaying;
  const isFlinching = useFlinch(cue);
  const phase = useRests(frugal && isPlaying && !isHeld, wishes);
  const isCalm = endsInSmile(mood) && phase !== 'lively';

  useEffect(() => {
    let isGone = false;
    loadOnce().then(
      (loaded) => !isGone && setFile(loaded),
      () => !isGone && fail(),
    );
    return () => {
      isGone = true;
    };
  }, []);

  useEffect(() => {
    if (hasFailed) fail();
  }, [hasFailed]);

  useEffect(() => {
    if (inputs && !isHeld) rive.choose(inputs, 'mood', isCalm ? 'still' : mood);
  }, [inputs, isHeld, mood, isCalm]);

  useEffect(() => {
    if (inputs && isCalm && phase === 'stirring') rive.fire(inputs, 'blink');
  }, [inputs, isCalm, phase]);

  useEffect(() => {
    if (inputs && !isHeld) rive.choose(inputs, 'pose', pose);
  }, [inputs, isHeld, pose]);

  useEffect(() => {
    if (!inputs || isHeld) return;
    rive.turn(inputs, 'lookX', x);
    rive.turn(inputs, 'lookY', y);
  }, [inputs, isHeld, x, y]);

  // A mood set before the animation starts is applied, but a trigger fired before it is lost.
  useEffect(() => {
    if (!inputs || !isPlaying || !cue || cue === handled.current) return;
    handled.current = cue;
    if (Date.now() - cue.at <= CUE_STALE_MS) rive.fire(inputs, cue.trigger);
  }, [inputs, isPlaying, cue]);

  const begin = () => {
    setPlaying(true);
    onReady();
  };

  if (!file || !inputs) return null;
  return (
    <rive.View
      file={file}
      inputs={inputs}
      size={size}
      paused={(isHeld && !isFlinching) || phase === 'still'}
      onDrawn={begin}
      onError={onError}
    />
  );
}

const FLINCH_MS = 1000;

/**
 * Whether he is still flinching after a tap. The tap often opens another screen: paused beneath it,
 * he would flinch only when that screen closes.
 */
function useFlinch(cue: MascotCue | undefined) {
  const [over, setOver] = useState<MascotCue>();
  const isFlinching = cue?.trigger === 'poke' && cue !== over;

  useEffect(() => {
    if (!isFlinching) return;
    const timer = setTimeout(() => setOver(cue), FLINCH_MS);
    return () => clearTimeout(timer);
  }, [isFlinching, cue]);

  return isFlinching;
}
