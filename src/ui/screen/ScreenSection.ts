import type { ComponentType } from 'react';

/** One of the parts that a screen is put together from. The screen only walks their list. */
export type ScreenSection<Props> = {
  key: string;
  /** The caption of its tab, where sections show one at a time. */
  label?: string;
  /** The number beside the caption; null while it isn't known. */
  useCount?: () => number | null;
  /** Stands in the screen's header while the section shows. */
  HeaderAction?: ComponentType;
  View: ComponentType<Props>;
};
