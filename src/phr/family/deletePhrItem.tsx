import { View } from 'react-native';
import type { PhrPerson } from '#/core/records/health';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { updatePhrs } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { deletePerson } from '#/phr/shared/deletePerson';
import { PersonPicture } from '#/phr/shared/PersonPicture';
import { leaveDeletedChild } from '#/phr/shared/switchToPhr';
import { quietly } from '#/platform/quietly';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { useCloseSheet } from '#/ui/overlays/useCloseSheet';
import { Text } from '#/ui/text/Text';

/** Asks whether to delete a person with all their records, and does so. */
export const deletePhrItem = (person: PhrPerson, onDone: () => void): void =>
  QVActionSheet.show({ customView: <QVDeletePhrPopUp phrData={person} onDone={onDone} /> });

function QVDeletePhrPopUp({ phrData, onDone }: { phrData: PhrPerson; onDone: () => void }) {
  const close = useCloseSheet();
  const [remove, isDeleting] = useAction(async () => {
    const response = await deletePerson(phrData);
    close();
    if (response.code !== 204) return showAllResponseMessage(response);
    forget(phrData);
    quietly(
      () => Constants.store && leaveDeletedChild(currentMember()?.phrs ?? [], Constants.store.dispatch),
    );
    onDone();
  });

  return (
    <View style={styles.panel}>
      <Text accessibilityRole="header" style={styles.title}>
        {t('deletePhrTitle')}
      </Text>
      <View style={styles.person}>
        <PersonPicture person={phrData} size={56} />
        <Text style={styles.question}>
          {`${t('deletePhrQues1')} `}
          <Text style={styles.name}>{phrData.name}</Text>
          {` ${t('deletePhrQues2')}`}
        </Text>
      </View>
      <QVButton
        label={t('delete')}
        removeShadow
        loading={isDeleting}
        onPress={remove}
        containerStyle={{ backgroundColor: themeValue('$red4') }}
      />
      <QVButton secondary disabled={isDeleting} label={t('cancel')} onPress={close} />
    </View>
  );
}

/** Takes the person off the member's list at once: reading the member again can fail. */
function forget({ phr_id }: PhrPerson): void {
  const persons = currentMember()?.phrs;
  if (persons) Constants.store?.dispatch(updatePhrs(persons.filter((person) => person.phr_id !== phr_id)));
}

const styles = createStyles({
  panel: { gap: 12, paddingHorizontal: 20, paddingBottom: 20 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  person: { flexDirection: 'row', alignItems: 'center', gap: 12, marginBottom: 12 },
  question: { flex: 1, color: '$gray2', fontSize: '$14n', lineHeight: 26 },
  name: { color: '$gray1', fontFamily: '$fontBoldNew' },
});
