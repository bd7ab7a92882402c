import { createStore } from './createStore';

/** Whether the app is recording: the microphone would hear a screen reader, too. */
export const microphoneOpen = createStore(false);
