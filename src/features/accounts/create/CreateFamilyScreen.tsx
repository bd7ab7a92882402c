/*
 * Asks the questions needed to found a family, one at a time, and then registers it. The screen
 * holds all answers in one object, so they survive moving back and forth. useSteps keeps the place
 * in STEPS and which questions were already read, and useCreation runs the request and keeps its
 * outcome. The footer button and the question's own onNext both go through next, which moves one
 * step on or, at the password, creates the family and leaves for /family-ready.
 */
import { router, useLocalSearchParams } from 'expo-router';
import { useEffect, useState } from 'react';
import { trackFunnelStep } from '@/data/analytics/funnel';
import { ApiError } from '@/data/api/errors';
import { randomHex } from '@/data/platform/randomHex';
import { useSession } from '@/data/session/SessionProvider';
import { joinNavBypass } from '@/shell/joinNavBypass';
import { leaveFor } from '@/shell/leaveFor';
import { useMascotCue } from '@/ui/mascot';
import { haptics } from '@/ui/primitives/haptics';
import { goBackOr } from '@/ui/screen/goBackOr';
import { useSystemBack } from '@/ui/screen/useSystemBack';
import { OnceRead, SCREEN_READING_MS } from '@/ui/sheet/OnceRead';
import { CtaButton } from '@/ui/stage/CtaButton';
import { useAttempt } from '@/ui/useAttempt';
import { EntryScreen, EntryTop } from '../kit';
import { firstValue } from '../kit/queryValue';
import { TurnIn } from '../kit/TurnIn';
import { useTypingHero } from '../stage';
import { type Answers, createTitle, creationYear, isAnswered, STEPS, type Step } from './creation';
import { AliasStep, ColorStep, EmailStep, FamilyStep, NameStep, PasswordStep } from './steps';

const QUESTIONS = {
  family: FamilyStep,
  name: NameStep,
  aliases: AliasStep,
  color: ColorStep,
  email: EmailStep,
  password: PasswordStep,
};

export function CreateFamilyScreen() {
  // A family name given in the route fills the first answer and starts the screen at the second
  // question. The first can still be reached by going back.
  const named = firstValue(useLocalSearchParams<{ family?: string }>().family);
  const [answers, setAnswers] = useState<Answers>({
    family: named,
    name: '',
    aliases: [],
    colorKey: 0,
    email: '',
    password: '',
    consented: false,
  });
  const { step, index, from, isRead, noteRead, move } = useSteps(named ? 'name' : 'family');
  const { create, busy, error, isTaken, clearError, cue, nod } = useCreation(answers);

  // The steps for aliases and colour count as answered from the start, so the empty list and
  // colour 0 above are valid answers.
  const isReady = isAnswered(step, answers);
  const isLast = step === 'password';

  const next = () => {
    // The button is already disabled or loading in these cases, but the question can call onNext
    // too, so the check has to be here.
    if (!isReady || busy) return;
    nod();
    if (isLast) create();
    else go(1);
  };

  const go = (by: 1 | -1) => {
    haptics.selection();
    clearError();
    move(by);
  };

  const back = () => {
    // The answers can't be changed while they are being sent.
    if (busy) return;
    if (index > 0) go(-1);
    else goBackOr('/join');
  };
  // On the first question, unless busy, this reports false and does nothing itself. In all other
  // cases it reports true, even while busy, when back ignores the press.
  useSystemBack(() => {
    if (index === 0 && !busy) return false;
    back();
    return true;
  });

  const change = (patch: Partial<Answers>) => {
    // Giving an answer proves that the question was read, so the button needn't wait any longer,
    // except on the last step.
    noteRead();
    // The error belongs to the attempt made at the password step. A new password makes it
    // outdated, while ticking the consent leaves it in place.
    if ('password' in patch) clearError();
    setAnswers((before) => ({ ...before, ...patch }));
  };

  const signIn = () => router.push({ pathname: '/login', params: { email: answers.email.trim() } });

  // TurnIn has the step as its key, so each question mounts afresh and anything it keeps in its
  // own state is lost. What must last belongs in answers.
  const Question = QUESTIONS[step];
  return (
    <EntryScreen
      year={creationYear(step, answers)}
      hero={{ ...useTypingHero(watchedText(step, answers), step), cue }}
      footer={
        // Some questions can be left unanswered, and a second tap on «Дальше» would skip them. After
        // the last one it would create the family, even if that question was read before.
        <OnceRead question={step} ms={isRead && !isLast ? 0 : SCREEN_READING_MS}>
          <CtaButton
            title={isLast ? createTitle(answers.family) : 'Дальше'}
            onPress={next}
            disabled={!isReady}
            loading={busy}
          />
        </OnceRead>
      }
    >
      <EntryTop onBack={back} />
      <TurnIn key={step} from={from}>
        <Question
          answers={answers}
          onChange={change}
          onNext={next}
          error={error}
          onSignIn={isTaken ? signIn : undefined}
        />
      </TurnIn>
    </EntryScreen>
  );
}

/** The text that Тамиро follows with his eyes. He doesn't watch the password. */
const watchedText = (step: Step, { family, name, email }: Answers) =>
  ({ family, name, email, aliases: '', color: '', password: '' })[step];

function useSteps(first: Step) {
  const [{ index, from }, setPlace] = useState({
    index: STEPS.indexOf(first),
    from: 'right' as 'left' | 'right',
  });
  const step = STEPS[index] ?? first;
  /** The last question that was answered or passed. The story may have asked for the family's name. */
  const [lastRead, setLastRead] = useState(index - 1);

  // Runs on mount and on each change of step, so going back reports the earlier step again.
  useEffect(() => trackFunnelStep(`create-family/${step}`), [step]);

  const noteRead = () => setLastRead((before) => Math.max(before, index));
  // The index isn't clamped. The callers keep it in range: next creates instead of moving on from
  // the last step, and back leaves the screen at index 0.
  const move = (by: 1 | -1) => {
    if (by === 1) noteRead();
    setPlace({ index: index + by, from: by === 1 ? 'right' : 'left' });
  };
  // Starting at name, index is 1 and lastRead 0, so name is unread. After moving on and back,
  // lastRead is 1 and name counts as read.
  return { step, index, from, isRead: index <= lastRead, noteRead, move };
}

/**
 * The consent isn't sent along: the password step isn't complete without it, so create can't be
 * reached before it is given.
 */
function useCreation({ family, name, aliases, colorKey, email, password }: Answers) {
  const { registerWithEmail } = useSession();
  const [cue, fire] = useMascotCue();
  const [isTaken, setTaken] = useState(false);
  const { run, ...state } = useAttempt('Не удалось создать, попробуй ещё раз', {
    haptic: true,
    leaves: true,
    // A 409 means the email already has an account, and the screen then offers to sign in. Any
    // other failure resets that, so the offer doesn't outlast its cause.
    onFailure: (failure) => {
      joinNavBypass.armed = false;
      setTaken(failure instanceof ApiError && failure.status === 409);
      fire('poke');
    },
  });
  // Idempotency key. All attempts share it, so a retry can't found a second family.
  const [requestKey] = useState(() => randomHex());

  const register = () => {
    // Set before the request starts, because the session may change before the success callback
    // runs. A failure clears it again, and after a success FamilyReadyScreen does on mount.
    joinNavBypass.armed = true;
    return registerWithEmail(
      email.trim(),
      password,
      family.trim(),
      name.trim(),
      requestKey,
      colorKey,
      aliases,
    );
  };

  const create = () => run(register, () => leaveFor('/family-ready'));

  // clearError doesn't touch isTaken itself. Tying it to the error makes the offer to sign in
  // disappear together with the message.
  return {
    ...state,
    isTaken: isTaken && state.error !== null,
    create,
    cue,
    nod: () => fire('nod'),
  };
}
