import { View } from 'react-native';
import { Pad, StatusLine } from '@/ui/settings/form';

/** Why a setting was not changed, at the end of its group. Screen readers say it as it comes. */
export const GroupError = ({ children }: { children: string }) => (
  <View accessibilityRole="alert" accessibilityLiveRegion="polite">
    <Pad>
      <StatusLine danger>{children}</StatusLine>
    </Pad>
  </View>
);
