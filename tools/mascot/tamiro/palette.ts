export const INK = '#2b2a3d';
export const WHITE = '#ffffff';
export const CREAM = '#fdf3dc';
export const CORAL = '#f58b78';
export const BLUSH = '#ffb9a6';
export const HONEY = '#ffcf3f';
/** For things in the air around him: visible on a light background and on a dark one. */
export const AIR = '#5a9fb5';

/** Gradients from light to shade. */
export const LIT_CORAL = ['#fb9f8b', '#ee7b68'] as const;
export const MINT = ['#90e0c7', '#64c7ac'] as const;
export const SHADED_MINT = ['#57b79d', '#4aa48b'] as const;
export const SLEEVE = ['#50b096', '#7fd6bc'] as const;
export const SHADED_CREAM = '#eedfba';
