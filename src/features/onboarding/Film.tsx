/*
 * Draws the onboarding film as layers over one stage. `useFilm` hands out the shared times, the
 * scene and the heap, and the layers derive their motion from these, so they stay in step without
 * messages to one another. Touches go the other way: the gesture around the picture, the skip link
 * and the finale's buttons call back into `film` or leave for another screen. With `isStill`, the
 * heap and the pulled year aren't mounted, and `StillStory` is shown in front instead.
 */
import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';
import { offerFirstPhrase } from '@/data/stores/firstPhrase';
import { ENTRY_CANVAS } from '@/design';
import { YEAR } from './captions';
import { FirstAct } from './FirstAct';
import { Finale } from './finale/Finale';
import { Hero } from './Hero';
import type { Point } from './heap/physics';
import { InTurn } from './InTurn';
import { Caption } from './overlay/Caption';
import { PullYear } from './overlay/PullYear';
import { isOnSkipLink, SkipLink } from './overlay/SkipLink';
import { StillStory } from './overlay/StillStory';
import { useTilt } from './overlay/useTilt';
import { Scene } from './scenes';
import { ease, type Stage, T } from './stage';
import { DayPanel } from './story/DayPanel';
import { Told } from './Told';
import { useEdges } from './useEdges';
import { useFilm } from './useFilm';
import { useKeyboardLift } from './useKeyboardLift';
import { useLeave } from './useLeave';
import { useSpan } from './useSpan';
import { useTouches } from './useTouches';
import { Field } from './year/Field';
import { Landing } from './year/Landing';
import { LANDINGS } from './year/landings';
import { worldOf } from './year/world';

/** The animated story: a heap of things to remember becomes a year in order. */
export function Film({ stage }: { stage: Stage }) {
  const { scale, W, H, width, height } = stage;
  const { captionTop, skipTop, rise } = useEdges(scale);

  const world = worldOf(W, H);
  /** Zooms out from today's cell to the whole year. */
  const zoom = (u: number) => {
    'worklet';
    // A power keeps the pace of the zoom even to the eye, because equal steps of `ease` divide the
    // zoom by equal factors. With a `fill` of 9, the eased values 0, 0.5 and 1 give 9, 3 and 1.
    return world.fill ** (1 - ease(u, T.year, T.yearEnd));
  };

  const film = useFilm(stage, world, rise);
  // `t` is clock time and `u` is story time. `Hero` gets the first from the second by adding
  // `OPEN`, so a moment of one can't be passed to a component that takes the other.
  const { t, u, scene, story, heap, feet, skipPull, isOpen } = film;
  /** Story time for components that appear with the year. It stands still until then. */
  const late = useSpan(u, T.year - 0.1);
  // One tilt for all layers, each with its own strength: `Hero` moves by 6 units, a word of the
  // heap by up to 22 times its depth. The difference makes them look nearer or farther.
  const tilt = useTilt(film.isSeen);
  // The finale's pill and `Hero` both subtract this value. Once the sheet is fully open they rise
  // by the same distance, so Тамиро stays on its edge above the keyboard.
  const lift = useKeyboardLift(scale);
  const leave = useLeave();
  // The gesture covers the skip link too. Without this check a tap on the link would also take a
  // word.
  const tapAt = (point: Point) => {
    if (!isOnSkipLink(point, W, skipTop)) film.takeAt(point);
  };
  const touches = useTouches({ t, scale, finger: heap.finger, onTap: tapAt });

  // The box scales about its own centre, so the offsets only have to bring that centre to the
  // film's. With `W` 400 and `width` 300, `translateX` is -50: the centre moves from 200 to 150,
  // and the scale leaves it there.
  const frame = {
    width: W,
    height: H,
    transform: [{ translateX: (width - W) / 2 }, { translateY: (height - H) / 2 }, { scale }],
  };

  // Later siblings are painted over earlier ones. `PullYear` lies behind the shot, the heap and
  // the year fill its back, and the finale, captions, Тамиро and the skip link share a front
  // layer, which `skipPull.front` can style apart from the rest.
  return (
    <GestureDetector gesture={touches}>
      <View style={StyleSheet.absoluteFill}>
        <View pointerEvents="none" aria-hidden style={StyleSheet.absoluteFill}>
          {!film.isStill && <PullYear pull={skipPull} world={world} tilt={tilt} frame={frame} />}
        </View>
        <Animated.View needsOffscreenAlphaCompositing style={[styles.shot, skipPull.shot]}>
          <Animated.View style={[styles.film, { width, height }, skipPull.film]}>
            <View style={frame}>
              {!isOpen && (
                <Told
                  scene={scene}
                  shown={story.shown}
                  isSeen={film.isSeen}
                  isStill={film.isStill}
                />
              )}
              <View pointerEvents="none" aria-hidden style={StyleSheet.absoluteFill}>
                {!film.isStill && (
                  <FirstAct
                    t={t}
                    W={W}
                    heap={heap}
                    story={story}
                    feet={feet}
                    tilt={tilt}
                    captionTop={captionTop}
                    rise={rise}
                  />
                )}
                <InTurn>
                  <Field world={world} u={late} zoom={zoom} tilt={tilt} />
                  <DayPanel
                    u={late}
                    stage={stage}
                    world={world}
                    zoom={zoom}
                    story={story}
                    feet={feet}
                  />
                  {LANDINGS.map((landing, index) => (
                    <Landing key={landing.text} u={late} world={world} {...landing} index={index} />
                  ))}
                </InTurn>
              </View>
              <Animated.View
                needsOffscreenAlphaCompositing
                pointerEvents="box-none"
                style={[StyleSheet.absoluteFill, skipPull.front]}
              >
                <InTurn>
                  <Finale
                    u={late}
                    stage={stage}
                    lift={lift}
                    rise={rise}
                    scene={scene}
                    isOpen={isOpen}
                    onOpen={film.open}
                    onPhrase={(phrase) => {
                      // The phrase goes to a store and not along with the route: `onNext` later
                      // passes on the family's name alone.
                      offerFirstPhrase(phrase);
                      film.nod();
                    }}
                    onNext={(family) => leave({ pathname: '/create-family', params: { family } })}
                    onCode={() => leave('/invite')}
                    onLogin={() => leave('/login')}
                  />
                </InTurn>
                <View pointerEvents="none" aria-hidden style={StyleSheet.absoluteFill}>
                  <Caption time={u} from={15.8} to={T.form} text={YEAR} top={captionTop} />
                  {film.isStill && <StillStory u={u} top={captionTop + 106} />}
                </View>
                <Hero
                  u={u}
                  stage={stage}
                  feet={feet}
                  lift={lift}
                  rise={rise}
                  tilt={tilt}
                  {...film.hero}
                />
                {scene < Scene.gate && <SkipLink u={u} top={skipTop} onPress={film.skip} />}
              </Animated.View>
            </View>
          </Animated.View>
        </Animated.View>
      </View>
    </GestureDetector>
  );
}

/**
 * Both boxes are absolute, so the shot takes no size from the film inside it. It clips the film,
 * and its bounds have to come from `skipPull.shot`.
 */
const styles = StyleSheet.create({
  shot: { position: 'absolute', overflow: 'hidden' },
  film: { position: 'absolute', backgroundColor: ENTRY_CANVAS },
});
