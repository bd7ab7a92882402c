import { type ComponentType, useEffect } from 'react';
import { createStore, useStore } from '@/data/stores/createStore';
import { afterFirstPaint } from '@/data/stores/firstPaint';

const RETRY_MS = 2000;

/**
 * A component that the first screen can do without. Its code is loaded right after that screen has
 * rendered, so that the component appears at once when it is wanted. Routes are split without it
 * (`routesInPieces.ts`); this is for something large that opens over a screen:
 *
 *     const Composer = later(() => import('./Composer').then((file) => file.Composer));
 *
 * On a slow network it may be wanted sooner: then `Meanwhile` is rendered with the same props.
 *
 * React's own `lazy` would start loading only when the component is wanted, show its fallback for
 * at least 300 ms, and cache a failed download for good.
 */
export function later<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  Meanwhile?: ComponentType<NoInfer<Props>>,
) {
  const arrived = createStore<ComponentType<Props> | null>(null);
  const ask = () => void load().then(arrived.set, () => {});
  // Each import in a task of its own: started together, dozens of them would delay a touch.
  afterFirstPaint(() => setTimeout(ask));

  return function Later(props: Props) {
    const Component = useStore(arrived);
    useEffect(() => {
      if (Component) return;
      // A deep link has led straight here, or the code failed to load offline. Without `Meanwhile`
      // there is nothing to show, and loading now would only delay the first screen.
      if (Meanwhile) ask();
      else afterFirstPaint(ask);
      const retries = setInterval(ask, RETRY_MS);
      return () => clearInterval(retries);
    }, [Component]);
    if (Component) return <Component {...props} />;
    return Meanwhile ? <Meanwhile {...props} /> : null;
  };
}
