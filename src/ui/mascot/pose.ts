export type MascotMood = 'idle' | 'listening' | 'thinking' | 'writing' | 'happy' | 'sleeping';
export type MascotPose = 'stand' | 'sit' | 'walk';
/** From -1 to 1, left to right and up to down. */
export type MascotLook = { x: number; y: number };
