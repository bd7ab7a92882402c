import { Appear, type AppearProps } from '@/ui/screen/Appear';

/** Settings come in one after another, then stand still. */
export const SettingsAppear = ({ layout = false, ...rest }: AppearProps) => (
  <Appear layout={layout} {...rest} />
);
