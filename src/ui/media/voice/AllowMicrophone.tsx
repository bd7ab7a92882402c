import { openSettings } from '../../openSettings';
import { QuietAction } from '../../primitives/QuietAction';
import { MICROPHONE_REFUSED } from './recorderState';

/** The way out, under the words that tell why nothing is recorded. */
export const AllowMicrophone = ({ words }: { words: string }) =>
  words === MICROPHONE_REFUSED && (
    <QuietAction title="Открыть настройки" onPress={() => openSettings()} />
  );
