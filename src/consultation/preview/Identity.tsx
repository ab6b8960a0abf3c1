/*
 * Shows the patient's picture, name, gender and age on a card, and in edit mode makes that card
 * open the person's editor. A link to choose another patient depends on the screens already on the
 * navigation stack, not on edit mode. The same function serves the link and is handed to the
 * editor.
 */
import { View } from 'react-native';
import { consultationScreen } from '#/consultation/flow/steps';
import { recordStyles } from '#/consultation/records/recordStyles';
import { navigate, stackRoutes } from '#/core/navigation';
import type { PhrPerson } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { ageText } from '#/phr/shared/age';
import { PersonPicture } from '#/phr/shared/PersonPicture';
import { personName } from '#/phr/shared/shortName';
import { Pressable } from '#/ui/buttons/Pressable';
import { TextButton } from '#/ui/buttons/TextButton';
import { Text } from '#/ui/text/Text';

/** Whose question it is. */
export function Identity({ person, isEdit }: { person: PhrPerson; isEdit: boolean }) {
  // An empty text leaves out the age line, as a missing gender leaves out its own.
  const age = ageText(person.date_of_birth);
  // Built once for both modes, so that the pressable card and the plain one cannot drift apart.
  const card = (
    <View style={[recordStyles.card, recordStyles.row, styles.card, isEdit && recordStyles.tinted]}>
      <PersonPicture person={person} size={40} />
      <Text testID="username" style={[recordStyles.title, recordStyles.grow]}>
        {personName(person)}
      </Text>
      <View style={styles.details}>
        {person.gender ? (
          <Text testID="gender" style={recordStyles.small}>
            {t(person.gender.toLowerCase())}
          </Text>
        ) : null}
        {age ? (
          <Text testID="bday" style={recordStyles.small}>
            {age}
          </Text>
        ) : null}
      </View>
    </View>
  );
  // An earlier question that is asked again has its patient.
  const isChosen = stackRoutes().some(({ name }) => name === consultationScreen.inConsultationPhrSelection);
  // Undefined when the selection screen is not on the stack. The link is then not drawn, and the
  // editor is given no way to choose another either.
  const chooseOther = isChosen ? () => navigate(consultationScreen.inConsultationPhrSelection) : undefined;
  // Passes the whole person along, so the editor opens on the record that the card shows.
  const edit = () => navigate('QVAddEditPHRPerson', { phr: person, chooseOther });
  return (
    <View style={styles.patient}>
      {isEdit ? (
        <Pressable accessibilityHint={t('editKey')} onPress={edit}>
          {card}
        </Pressable>
      ) : (
        card
      )}
      {chooseOther && <TextButton testID="chooseOther" label={t('isForAnother')} onPress={chooseOther} />}
    </View>
  );
}

const styles = createStyles({
  patient: { marginBottom: 8 },
  card: { paddingHorizontal: 14, paddingVertical: 10, borderRadius: 12 },
  details: { alignItems: 'flex-end' },
});
