import { Appear, type AppearProps } from './Appear';

/** Settings come in one after another, then stand still. */
export const SettingsAppear = ({ layout = false, ...rest }: AppearProps) => (
  <Appear layout={layout} {...rest} />
);
