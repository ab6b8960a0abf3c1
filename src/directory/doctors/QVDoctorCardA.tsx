/*
 * Draws one doctor of a list as a card that opens the doctor's profile when pressed. The
 * specialty, the address and the fees each take a line only if there is something to show. Whether
 * the fees appear depends on the signed-in member in the store as well as on the doctor.
 */
import { View } from 'react-native';
import { pushScreen } from '#/core/navigation';
import type { DirectoryLocation } from '#/core/records/directory';
import { useAppSelector } from '#/core/store/store';
import { localName } from '#/core/text/localName';
import { t } from '#/core/text/translate';
import { cardFrame } from '#/core/theme/cards';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Picture } from '#/directory/Picture';
import { Pressable } from '#/ui/buttons/Pressable';
import { Detail } from '#/ui/frame/Detail';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';
import { feesOf } from './fees';

/** A doctor in a list. */
export function QVDoctorCardA({ item }: { item: DirectoryLocation }) {
  const member = useAppSelector((state) => state.loggedUser);
  const specialty = localName(item.specialty);
  // An empty address counts as a missing one, because of `||`, and the country's name takes its
  // place.
  const address = item.address || localName(item.country);
  const tint = themeValue('$primaryColor2');
  // A visitor who is not signed in sees the fees, a member only with an `allow_appointment` of 1.
  // `Number` takes '1' and 1 alike, and a missing value becomes NaN, which hides them.
  const fees = !member || Number(member.allow_appointment) === 1 ? feesOf(item) : [];

  // The profile loads the record again by its id. The specialty goes along only for the profile's
  // analytics.
  const open = () => pushScreen('QVDaleelDetails', { locationId: item.id, specialty });

  return (
    <Pressable
      testID={`doctor_card_${item.id}`}
      onPress={open}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
    >
      <Picture url={item.image_url} icon={stockFigure(item.image_url)} size={75} />
      <View style={styles.lines}>
        <Text style={styles.name}>{localName(item)}</Text>
        {specialty ? (
          <Text testID="doctor_card_specialty" style={styles.specialty}>
            {specialty}
          </Text>
        ) : null}
        {address ? (
          <Detail icon="ic_location_reskin" testID="location_name" text={address} tint={tint} />
        ) : null}
        {fees.map(({ label, amount }) => (
          <Detail
            key={label}
            icon="ic_money_reskin"
            testID={label}
            text={t(label)}
            value={amount}
            tint={tint}
          />
        ))}
      </View>
    </Pressable>
  );
}

/**
 * The order matters: 'female-new' contains 'male-new', so testing for the latter first would give
 * both the male figure.
 */
function stockFigure(url?: string | null): IconName | undefined {
  if (url?.includes('female-new')) return 'ic_female';
  return url?.includes('male-new') ? 'ic_male' : undefined;
}

const styles = createStyles({
  card: { ...cardFrame, flexDirection: 'row', gap: 12, marginHorizontal: 16, marginBottom: 12, padding: 12 },
  pressed: { opacity: 0.7 },
  lines: { flex: 1, gap: 2 },
  name: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 24 },
  specialty: { color: '$gray2', fontSize: '$12n', lineHeight: 22 },
});
