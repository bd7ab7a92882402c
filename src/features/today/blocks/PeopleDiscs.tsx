/*
 * Draws a short row of overlapping discs, each with the first character of a member's name.
 */
import { StyleSheet, Text, View } from 'react-native';
import { fontFamily, memberColorOf, memberPalette, memberSurface, radius } from '@/design';
import { firstCharacter } from '@/ui/firstCharacter';
import type { Members } from '@/ui/records/entryPeople';

/**
 * Participants after the third are left out without a mark. The focus card reserves room for the
 * same number, so the two limits must agree.
 */
const MOST = 3;

type Props = { ids: readonly string[]; members: Members; rim?: string };

/** The card already has the members' colours, so the discs are white with a coloured letter. */
export const PeopleDiscs = ({ ids, members, rim }: Props) => (
  <View style={styles.discs}>
    {ids.slice(0, MOST).map((id, index) => (
      <Text
        key={id}
        allowFontScaling={false}
        style={[
          styles.disc,
          index > 0 && styles.overlap,
          {
            borderColor: rim,
            color: memberSurface(memberColorOf(memberPalette, members, id)).onWhite,
          },
        ]}
      >
        {firstCharacter(members.get(id)?.displayName ?? '') || '·'}
      </Text>
    ))}
  </View>
);

const SIZE = 30;
/**
 * Taken off the line height on both sides, 30 - 2 * 2 = 26, so the letter sits in the middle of
 * the disc.
 */
const BORDER = 2;

const styles = StyleSheet.create({
  discs: { flexDirection: 'row' },
  disc: {
    width: SIZE,
    height: SIZE,
    borderWidth: BORDER,
    borderRadius: radius.full,
    backgroundColor: '#FFFFFF',
    textAlign: 'center',
    lineHeight: SIZE - 2 * BORDER,
    fontSize: 13,
    fontFamily: fontFamily.textHeavy,
  },
  overlap: { marginLeft: -6 },
});
