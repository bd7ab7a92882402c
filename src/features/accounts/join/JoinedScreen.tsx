/*
 * Greets a member who has just joined, with the family's seats on top, then the colour picker and
 * the suggested next steps. Everything is read from the session, so the count and the names follow
 * its changes. The button replaces the route, so going back doesn't return to this welcome.
 */
import { router } from 'expo-router';
import { pluralRu } from '@/contracts/rules/plural';
import { useSession } from '@/data/session/SessionProvider';
import { Appear } from '@/ui/screen/Appear';
import { CtaButton } from '@/ui/stage/CtaButton';
import { AwaitedScreen, EntryTitle } from '../kit';
import { YEAR_FULL } from '../stage';
import { FamilySeats } from './FamilySeats';
import { MyColor } from './MyColor';
import { NextSteps } from './NextSteps';

/** Welcomes a new member among the rest of the family. */
export function JoinedScreen() {
  const { member, family } = useSession();
  // Without a member there is nobody to greet. The check also lets the code below use family.
  if (!member) return null;

  // The new member is included. The noun follows the number: 1 человек, 2 человека, 5 человек.
  const count = family.members.length;
  const people = `${count} ${pluralRu(count, 'человек', 'человека', 'человек')}`;
  return (
    <AwaitedScreen
      year={{ lit: YEAR_FULL }}
      footer={
        <CtaButton
          title="Посмотреть «Сегодня»"
          onPress={() => router.replace('/(tabs)/today')}
          arrow
        />
      }
    >
      <FamilySeats member={member} family={family} />
      <EntryTitle
        center
        title={`${member.displayName}, ты в семье «${family.name}»`}
        subtitle={`В семье теперь ${people} — календарь, дела и напоминания общие`}
        step={3}
      />
      <Appear index={4}>
        <MyColor />
      </Appear>
      <Appear index={6}>
        <NextSteps />
      </Appear>
    </AwaitedScreen>
  );
}
