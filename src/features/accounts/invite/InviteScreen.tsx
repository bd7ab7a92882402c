import { useLocalSearchParams } from 'expo-router';
import { useEffect, useState } from 'react';
import { cleanInviteAlias } from '@/contracts/inviteAlias';
import { INVITE_ROLE_ALIASES } from '@/contracts/inviteRoles';
import { sessionStore } from '@/data/api/tokenStore';
import { normalizeInviteCode } from '@/ui/fields/code/inviteCode';
import { useMascotCue } from '@/ui/mascot';
import { parseAliases } from '@/ui/members/aliases/aliases';
import { OnceRead } from '@/ui/sheet/OnceRead';
import { CtaButton } from '@/ui/stage/CtaButton';
import { useOnChange } from '@/ui/useOnChange';
import { EntryScreen, EntryTop } from '../kit';
import { useTypingHero, YEAR_FULL, YEAR_NEUTRAL } from '../stage';
import { AboutStep } from './AboutStep';
import { AgeStep } from './AgeStep';
import { CodeStep } from './CodeStep';
import { type InviteLink, inviteLinkOf } from './inviteLink';
import { NameBlock } from './NameBlock';
import { ctaTitle, useInviteSteps } from './useInviteSteps';
import { type InviteSubmit, useInviteSubmit } from './useInviteSubmit';

/** Joins the family that sent the invite. */
export function InviteScreen() {
  const query = useLocalSearchParams();
  const [link] = useState(() => startOf(inviteLinkOf(query)));

  const [code, setCode] = useState(link.code);
  const [foreign, setForeign] = useState(false);
  const [minor, setMinor] = useState(false);
  const [name, setName] = useState('');
  const [aliases, setAliases] = useState(link.aliases);
  const [typedAlias, setTypedAlias] = useState('');
  const [consented, setConsented] = useState(false);

  // Invited people have heard of the app from their family, so the next start skips the onboarding.
  useEffect(() => {
    sessionStore.markOnboardingSeen().catch(() => {});
  }, []);

  // With a role, the service would add its alias («бабушка») again, even if it was removed here.
  const isAsInvited = code === link.code && parseAliases(aliases).includes(link.aliases);
  const linkRole = isAsInvited ? link.role : null;
  const model = useInviteSubmit({
    code,
    name,
    aliases,
    typedAlias,
    consented,
    linkRole,
    minor,
  });
  const { step, next, back, canGo } = useInviteSteps(model, { name, minor });
  const asksAge = step === 'who' && !model.child;
  const [text, field] = step === 'code' ? [code, 'code'] : [name, 'name'];
  const hero = useTypingHero(text, field);
  const cue = useInviteCue(model);

  const changeCode = (typed: string) => {
    model.clearError();
    setCode(typed);
    // Another code is for another person, who isn't this link's «бабушка».
    if (typed !== link.code && aliases === link.aliases) setAliases('');
  };

  return (
    <EntryScreen
      hero={{ ...hero, cue }}
      year={
        model.kind
          ? { lit: YEAR_FULL, flash: 1, zoom: true }
          : { lit: code.length * 5, tint: YEAR_NEUTRAL }
      }
      footer={
        !asksAge && (
          // A child's code turns «Дальше» into «Войти» under the finger, and may work only once.
          <OnceRead question={model.child ? 'sign in' : 'next'}>
            <CtaButton
              title={ctaTitle(model, step, minor)}
              onPress={next}
              disabled={!canGo && !model.busy}
              loading={model.busy}
            />
          </OnceRead>
        )
      }
    >
      <EntryTop onBack={back} />
      {step === 'code' && (
        <CodeStep
          model={model}
          code={code}
          onCode={changeCode}
          isLinked={link.code !== ''}
          foreign={foreign}
          onForeign={setForeign}
        />
      )}
      {asksAge && (
        <AgeStep
          onAnswer={(isMinor) => {
            setMinor(isMinor);
            next();
          }}
        />
      )}
      {step === 'name' && (
        <NameBlock name={name} onName={setName} onNext={next} minor={minor} error={model.error} />
      )}
      {step === 'about' && (
        <AboutStep
          aliases={aliases}
          onAliases={setAliases}
          onTypingAlias={setTypedAlias}
          consented={consented}
          onConsent={setConsented}
          error={model.error}
        />
      )}
    </EntryScreen>
  );
}

/** The values that the link fills in. The family's own word for the person wins over their role. */
function startOf({ code, role, alias }: InviteLink) {
  const aliases = cleanInviteAlias(alias) || (role ? INVITE_ROLE_ALIASES[role] : '');
  return { code: normalizeInviteCode(code), role, aliases };
}

/** Тамиро celebrates a valid code and flinches at an error. */
function useInviteCue({ kind, rejected, shake }: InviteSubmit) {
  const [cue, fire] = useMascotCue();

  useOnChange(kind !== null, (isKnown) => {
    if (isKnown) fire('celebrate');
  });
  useOnChange(rejected !== null || shake > 0, (isTrouble) => {
    if (isTrouble) fire('poke');
  });
  return cue;
}
