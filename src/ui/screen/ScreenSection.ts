import type { ComponentType } from 'react';

/** One of the sections that make up a screen. The screen only goes through their list. */
export type ScreenSection<Props> = {
  key: string;
  /** The caption of its tab, if the screen shows one section at a time. */
  label?: string;
  /** The number beside the caption; null while it is unknown. */
  useCount?: () => number | null;
  /** Rendered in the screen's header while the section is visible. */
  HeaderAction?: ComponentType;
  View: ComponentType<Props>;
};
