/*
 * Shows a sheet that names the person and asks whether to delete them. Pressing Delete runs
 * `deletePerson` while the sheet stays open; its response then closes the sheet and, unless it is
 * 204, is shown as a message. The person leaves the server by that call alone, as nothing here
 * touches the store.
 */
import { View } from 'react-native';
import type { PhrPerson } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { deletePerson } from '#/phr/shared/deletePerson';
import { PersonPicture } from '#/phr/shared/views/PersonPicture';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { useCloseSheet } from '#/ui/overlays/useCloseSheet';
import { Text } from '#/ui/text/Text';

/** Asks whether to delete a person with all their records, and does so. */
export const deletePhrItem = (person: PhrPerson): void =>
  QVActionSheet.show({ customView: <QVDeletePhrPopUp phrData={person} /> });

function QVDeletePhrPopUp({ phrData }: { phrData: PhrPerson }) {
  const close = useCloseSheet();
  const [remove, isDeleting] = useAction(async () => {
    const response = await deletePerson(phrData);
    // Closes on success and refusal alike, and before the message, so that the message doesn't
    // have to appear over a sheet that is still open.
    close();
    if (response.code !== 204) showAllResponseMessage(response);
  });

  // Cancel is disabled while the deletion runs, because closing the sheet would not call back
  // requests already sent. The button's colour is looked up with `themeValue`, as that style does
  // not pass through `createStyles`.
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

const styles = createStyles({
  panel: { gap: 12, paddingHorizontal: 20, paddingBottom: 20 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  person: { flexDirection: 'row', alignItems: 'center', gap: 12, marginBottom: 12 },
  question: { flex: 1, color: '$gray2', fontSize: '$14n', lineHeight: 26 },
  name: { color: '$gray1', fontFamily: '$fontBoldNew' },
});
