/*
 * Lists the parts of one person's health record and opens the one that is pressed. The person
 * comes from the route and is replaced by the looked-up one where there is one. phrSections
 * decides which rows exist and in what order, and the row's view decides which params go along.
 * For somebody other than the member, a head with picture and name is added above the rows and a
 * delete button below them.
 */
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { PhrPerson } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { deletePhrItem } from '#/phr/family/deletePhrItem';
import { isOwnPerson } from '#/phr/shared/relations';
import { useCurrentPhr } from '#/phr/shared/updateTheCurrentPhr';
import { usePerson } from '#/phr/shared/usePerson';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { NoPerson } from '#/phr/shared/views/NoPerson';
import { PersonPicture } from '#/phr/shared/views/PersonPicture';
import { PersonsAwaited } from '#/phr/shared/views/PersonsAwaited';
import type { PhrSectionParams } from '#/phr/types';
import { MenuRow } from '#/ui/buttons/MenuRow';
import { QVButton } from '#/ui/buttons/QVButton';
import { Text } from '#/ui/text/Text';
import { phrSections } from './phrSections';

/** The health record of one person: the way to each of its parts. */
export function QVPHRHome({ navigation, route }: ScreenProps<PhrSectionParams>) {
  const { bottom } = useSafeAreaInsets();
  const phrId = route.params.phrId ?? route.params.phr?.phr_id;
  // The route's copy serves until the lookup finds the person, and also when it finds nobody.
  const phr = usePerson(phrId) ?? route.params.phr;
  const isMe = phr !== undefined && isOwnPerson(phr);
  // The selector returns a boolean, so the screen renders again for it only when the list of
  // persons becomes filled or empty. It also holds back useCurrentPhr, which gets no id before
  // then.
  const hasPersons = useAppSelector((state) => Boolean(state.loggedUser?.phrs?.length));
  // Sections open as soon as the member's persons are there, and show what this reads.
  const { isLoading } = useCurrentPhr(hasPersons ? phrId : undefined);

  // The name below scrolls away, and the button that deletes everything is at the end.
  usePersonTitle(navigation, t('phr'), phrId);

  // A missing person is settled first, since waiting for the list is of use only when there is
  // somebody to show.
  if (!phr?.phr_id) return <NoPerson navigation={navigation} />;
  if (!hasPersons) return <PersonsAwaited />;

  return (
    <ScrollView
      style={styles.screen}
      contentContainerStyle={[styles.content, { paddingBottom: bottom + 24 }]}
    >
      {!isMe && <PersonHead person={phr} />}
      <View>
        {phrSections(phr).map(({ title, ...section }, index) => (
          <MenuRow
            isFlush
            key={section.key}
            isFirst={index === 0}
            icon={section.icon}
            label={t(title)}
            onPress={() => {
              const person = { phr, phrId };
              // The list view serves several kinds of record, so it also gets the section's
              // fields, without the title, which was taken out above. The pregnancy view gets no
              // params, and the others just the person.
              if (section.view === 'QVPHRList') navigation.navigate(section.view, { ...person, ...section });
              else if (section.view === 'QVPhrPregnancy') navigation.navigate(section.view);
              else navigation.navigate(section.view, person);
            }}
          />
        ))}
      </View>
      {!isMe && (
        <QVButton
          loading={isLoading}
          secondary
          disablePressedEffect
          label={t('deletePhr')}
          onPress={() => deletePhrItem(phr)}
          containerStyle={{ borderColor: themeValue('$red4') }}
          labelStyle={{ color: themeValue('$red4') }}
        />
      )}
    </ScrollView>
  );
}

/**
 * Head for a relative's record; the picture is the first of three sources that is not empty.
 */
function PersonHead({ person }: { person: PhrPerson }) {
  const { gender, image, imageUrl, imageLink } = person;
  // Numbers come too.
  const isMale = ['male', 'ذكر', '0'].includes(String(gender));
  // A gender of 0 passes the test against an empty string and shows as male, because "0" is in the
  // list. A plain truth test would drop it. Null, undefined and empty text show no line, and other
  // values show as female.
  return (
    <View style={styles.head}>
      <PersonPicture person={person} size={64} source={image || imageUrl || imageLink} />
      <View style={styles.names}>
        <Text accessibilityRole="header" style={styles.name}>
          {person.name}
        </Text>
        {(gender ?? '') !== '' && <Text style={styles.gender}>{t(isMale ? 'male' : 'female')}</Text>}
      </View>
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  content: { gap: 16, padding: 16 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  names: { flex: 1 },
  name: { fontFamily: '$fontBoldNew', fontSize: '$18n', lineHeight: 30 },
  gender: { color: '$gray3', fontSize: '$13n', lineHeight: 24 },
});
