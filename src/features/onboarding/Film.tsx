import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';
import { offerFirstPhrase } from '@/data/stores/firstPhrase';
import { ENTRY_CANVAS } from '@/design';
import { DAILY, HELPER, YEAR } from './captions';
import { Finale } from './finale/Finale';
import { Hero } from './Hero';
import { Fragment } from './heap/Fragment';
import { FRAGMENTS } from './heap/fragments';
import type { Point } from './heap/physics';
import { Caption } from './overlay/Caption';
import { PullYearAbove, PullYearBehind } from './overlay/PullYear';
import { isOnSkipLink, SkipLink } from './overlay/SkipLink';
import { StillStory } from './overlay/StillStory';
import { TapHint } from './overlay/TapHint';
import { useTilt } from './overlay/useTilt';
import { Scene } from './scenes';
import { ENTER, ease, HEAVE, type Stage, T } from './stage';
import { DayPanel } from './story/DayPanel';
import { Sky } from './story/Sky';
import { StoryCaptions } from './story/StoryCaptions';
import { Told } from './Told';
import { useEdges } from './useEdges';
import { useFilm } from './useFilm';
import { useKeyboardLift } from './useKeyboardLift';
import { useLeave } from './useLeave';
import { useTouches } from './useTouches';
import { Field } from './year/Field';
import { Landing } from './year/Landing';
import { LANDINGS } from './year/landings';
import { worldOf } from './year/world';

/** The story, from a full head to a year in order and the name of one's own family. */
export function Film({ stage }: { stage: Stage }) {
  const { scale, W, H, width, height } = stage;
  const { captionTop, skipTop, rise } = useEdges(scale);

  const world = worldOf(W, H);
  /** From today alone to the whole year. */
  const zoom = (u: number) => {
    'worklet';
    return world.fill ** (1 - ease(u, T.year, T.yearEnd));
  };

  const film = useFilm(stage, world, rise);
  const { t, u, scene, story, heap, feet, skipPull, isPulling, isOpen } = film;
  // Named ahead of the picture, so that a scene that begins draws only what it changes.
  const isTelling = scene < Scene.year;
  const isYearNear = scene >= Scene.taps || isPulling;
  const tilt = useTilt();
  const lift = useKeyboardLift(scale);
  const leave = useLeave();
  const tapAt = (point: Point) => {
    if (!isOnSkipLink(point, W, skipTop)) film.takeAt(point);
  };
  const touches = useTouches({ t, scale, finger: heap.finger, onTap: tapAt });

  const frame = {
    width: W,
    height: H,
    transform: [{ translateX: (width - W) / 2 }, { translateY: (height - H) / 2 }, { scale }],
  };
  const year = { pull: skipPull, world, tilt, frame };

  return (
    <GestureDetector gesture={touches}>
      <View style={StyleSheet.absoluteFill}>
        <View pointerEvents="none" aria-hidden style={StyleSheet.absoluteFill}>
          {isPulling && <PullYearBehind {...year} />}
        </View>
        <Animated.View needsOffscreenAlphaCompositing style={[styles.shot, skipPull.shot]}>
          <Animated.View style={[styles.film, { width, height }, skipPull.film]}>
            <View style={frame}>
              {!isOpen && <Told u={u} shown={story.shown} />}
              <View pointerEvents="none" aria-hidden style={StyleSheet.absoluteFill}>
                {isTelling && (
                  <>
                    <Sky taken={story.taken} />
                    {FRAGMENTS.map((word, index) => (
                      <Fragment
                        key={word.text}
                        t={t}
                        word={word}
                        index={index}
                        bodies={heap.bodies}
                        tilt={tilt}
                        W={W}
                        story={story}
                        feet={feet}
                      />
                    ))}
                    <TapHint t={t} taken={story.taken} rise={rise} />
                    <Caption time={t} from={0.9} to={ENTER + 0.25} text={DAILY} top={captionTop} />
                    <Caption
                      time={t}
                      from={ENTER + 0.2}
                      to={HEAVE + 0.4}
                      text={HELPER}
                      top={captionTop}
                      gone={story.taken}
                    />
                    <StoryCaptions t={t} shown={story.shown} top={captionTop} />
                  </>
                )}
                {isYearNear && (
                  <>
                    <Field world={world} u={u} zoom={zoom} tilt={tilt} />
                    <DayPanel
                      u={u}
                      stage={stage}
                      world={world}
                      zoom={zoom}
                      story={story}
                      feet={feet}
                    />
                    {LANDINGS.map((landing, index) => (
                      <Landing key={landing.text} u={u} world={world} {...landing} index={index} />
                    ))}
                  </>
                )}
              </View>
              {scene >= Scene.taps && (
                <Finale
                  u={u}
                  stage={stage}
                  lift={lift}
                  rise={rise}
                  scene={scene}
                  isOpen={isOpen}
                  onOpen={film.open}
                  onPhrase={(phrase) => {
                    offerFirstPhrase(phrase);
                    film.nod();
                  }}
                  onNext={(family) => leave({ pathname: '/create-family', params: { family } })}
                  onCode={() => leave('/invite')}
                  onLogin={() => leave('/login')}
                />
              )}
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
            </View>
          </Animated.View>
        </Animated.View>
        <View pointerEvents="none" aria-hidden style={StyleSheet.absoluteFill}>
          {isPulling && <PullYearAbove {...year} />}
        </View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  shot: { position: 'absolute', overflow: 'hidden' },
  film: { position: 'absolute', backgroundColor: ENTRY_CANVAS },
});
