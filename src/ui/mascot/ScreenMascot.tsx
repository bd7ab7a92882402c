import { useIsFocused } from 'expo-router';
import { use, useEffect, useState } from 'react';
import { CaptureContext } from '../capture';
import { LiveMascot } from './LiveMascot';
import type { MascotMood } from './RiveMascot';
import { StillInFrame } from './StillInFrame';

/** He changes between picture and animation once the screens have stopped moving. */
const SCREEN_CHANGE_MS = 300;

/** Lives only while his screen is in front: tabs stay mounted, and each would go on drawing him. */
export function ScreenMascot({ size, mood }: { size: number; mood?: MascotMood }) {
  const isFocused = useIsFocused();
  const [isLive, setLive] = useState(isFocused);
  // Under the scrim he holds his breath: every frame belongs to the words being typed.
  const isCovered = use(CaptureContext)?.active;

  useEffect(() => {
    const timer = setTimeout(() => setLive(isFocused), SCREEN_CHANGE_MS);
    return () => clearTimeout(timer);
  }, [isFocused]);

  return isLive ? (
    <LiveMascot size={size} mood={mood} paused={isCovered} />
  ) : (
    <StillInFrame size={size} />
  );
}
