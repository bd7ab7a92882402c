/// <reference types="expo/types/metro-require" />
import type { ComponentType } from 'react';

/** A file in `sections/` shows one family of the kit and appears on the page by itself. */
type SectionFile = { title: string; default: ComponentType };

const files = require.context('./sections', false, /\.tsx$/);

export const sections = files.keys().map((path: string) => {
  const { title, default: Section } = files(path) as SectionFile;
  return { id: path.slice('./'.length, -'.tsx'.length), title, Section };
});
