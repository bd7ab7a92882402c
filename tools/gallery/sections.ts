/// <reference types="expo/types/metro-require" />
import type { ComponentType } from 'react';

/** Each file in `sections/` shows a group of components, and is added to the page automatically. */
type SectionFile = { title: string; default: ComponentType };

const files = require.context('./sections', false, /\.tsx$/);

export const sections = files.keys().map((path: string) => {
  const { title, default: Section } = files(path) as SectionFile;
  return { id: path.slice('./'.length, -'.tsx'.length), title, Section };
});
