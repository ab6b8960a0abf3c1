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
  const age = ageText(person.date_of_birth);
  const card = (
    <View style={[styles.identity, isEdit && recordStyles.tinted]}>
      <PersonPicture person={person} size={40} />
      <Text testID="username" style={styles.name}>
        {personName(person)}
      </Text>
      <View style={styles.details}>
        {person.gender ? (
          <Text testID="gender" style={styles.detail}>
            {t(person.gender.toLowerCase())}
          </Text>
        ) : null}
        {age ? (
          <Text testID="bday" style={styles.detail}>
            {age}
          </Text>
        ) : null}
      </View>
    </View>
  );
  // An earlier question that is asked again has its patient.
  const isChosen = stackRoutes().some(({ name }) => name === consultationScreen.inConsultationPhrSelection);
  const chooseOther = isChosen ? () => navigate(consultationScreen.inConsultationPhrSelection) : undefined;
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
  identity: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 12,
  },
  name: { flex: 1, fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  details: { alignItems: 'flex-end' },
  detail: { color: '$gray3', fontSize: '$11n', lineHeight: 22 },
});
