export {
  CUE_STALE_MS,
  type MascotCue,
  type MascotTrigger,
  useMascotCue,
  useMascotPress,
} from './cues';
export { pngInRiveFrame, riveFrameLike } from './frame';
export { LiveMascot } from './LiveMascot';
export { Mascot } from './Mascot';
export type { MascotLook, MascotMood, MascotPose } from './pose';
