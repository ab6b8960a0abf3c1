/*
 * Draws one clinic as a card with its picture row and a link that opens QVVisitDetails. The link
 * passes on the clinic, the person's id and, when known, the name, so the next screen can draw its
 * head without a request.
 */
import { View } from 'react-native';
import { navigate } from '#/core/navigation';
import type { ClinicFacility } from '#/core/records/clinics';
import type { PhrId, PhrPerson } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { cardFrame } from '#/core/theme/cards';
import { createStyles, themeValue } from '#/core/theme/styles';
import { NameRow } from '#/directory/NameRow';
import { Pressable } from '#/ui/buttons/Pressable';
import { RowArrow } from '#/ui/icons/RowArrow';
import { Text } from '#/ui/text/Text';
import { faceOf } from './facilities';

/**
 * These are the props of the card and also the route params of QVVisitDetails, so a change here
 * changes both. Of the person just the name is needed, and it may be absent while it is still
 * loading.
 */
export type Visit = { facility: ClinicFacility; phrId: PhrId; phr?: Pick<PhrPerson, 'name'> };

/** A clinic that a person has visited, with the way to what it has recorded. */
export function QVFacilityItem({ facility, phrId, phr }: Visit) {
  const face = faceOf(facility);
  return (
    <View style={styles.card}>
      <NameRow {...face} size={75} />
      <Pressable
        accessibilityLabel={`${t('clinic_visits_x5')}, ${face.name}`}
        onPress={() => navigate('QVVisitDetails', { facility, phrId, phr })}
        style={({ pressed }) => [styles.link, pressed && styles.pressed]}
      >
        <Text style={styles.label}>{t('clinic_visits_x5')}</Text>
        <RowArrow color={themeValue('$primaryColor2')} size={16} />
      </Pressable>
    </View>
  );
}

/**
 * The card has no padding at the bottom because the link, at least 44 high, already leaves space
 * under its text.
 */
const styles = createStyles({
  card: { ...cardFrame, marginBottom: 12, padding: 12, paddingBottom: 0 },
  link: { minHeight: 44, flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-end', gap: 4 },
  pressed: { opacity: 0.6 },
  label: { color: '$primaryColor2', fontFamily: '$fontBoldNew', fontSize: '$12n' },
});
