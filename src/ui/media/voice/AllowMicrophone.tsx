import { openSettings } from '../../openSettings';
import { QuietAction } from '../../primitives/QuietAction';
import { MICROPHONE_REFUSED } from './recorderState';

/** Opens the settings. Rendered below the text that says why nothing is recorded. */
export const AllowMicrophone = ({ words }: { words: string }) =>
  words === MICROPHONE_REFUSED && (
    <QuietAction title="Открыть настройки" onPress={() => openSettings()} />
  );
