import { type ComponentType, useEffect } from 'react';
import { createStore, useStore } from '@/data/stores/createStore';
import { afterFirstPicture } from '@/data/stores/firstPicture';

const RETRY_MS = 2000;

/**
 * A component that the first picture can do without. Its code follows by itself right after, so
 * that it is drawn at once when it is wanted. Screens come this way unasked (`routesInPieces.ts`);
 * this is for something large that opens over one:
 *
 *     const Composer = later(() => import('./Composer').then((file) => file.Composer));
 *
 * On a slow network it may be wanted sooner: then `Meanwhile` stands in, with the same props.
 *
 * React's own `lazy` would ask only when the component is wanted, hold its fallback for 300 ms
 * however soon the code comes, and remember a failed download for good.
 */
export function later<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  Meanwhile?: ComponentType<NoInfer<Props>>,
) {
  const arrived = createStore<ComponentType<Props> | null>(null);
  const ask = () => void load().then(arrived.set, () => {});
  // Each in a turn of its own: asked for in one go, dozens of pieces would hold up a touch.
  afterFirstPicture(() => setTimeout(ask));

  return function Later(props: Props) {
    const Component = useStore(arrived);
    useEffect(() => {
      if (Component) return;
      // A link has led straight here, or the network was away when the code should have come. What
      // shows nothing meanwhile would only hold up the first picture.
      if (Meanwhile) ask();
      else afterFirstPicture(ask);
      const retries = setInterval(ask, RETRY_MS);
      return () => clearInterval(retries);
    }, [Component]);
    if (Component) return <Component {...props} />;
    return Meanwhile ? <Meanwhile {...props} /> : null;
  };
}
