import { View } from 'react-native';
import { refillOf } from '#/core/endpoints';
import { hasEnded } from '#/core/medicine/course';
import { medicineNames } from '#/core/medicine/medicineName';
import type { PhrPerson } from '#/core/records/health';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isSameId } from '#/core/utils/ids';
import { deletePerson } from '#/phr/shared/deletePerson';
import { PersonPicture } from '#/phr/shared/PersonPicture';
import { personName } from '#/phr/shared/shortName';
import { appointmentLost } from '#/programmes/shared/appointmentLost';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';
import { useReply } from '#/ui/hooks/useReply';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { useCloseSheet } from '#/ui/overlays/useCloseSheet';
import { AnnouncedText, announce } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';

/** Asks whether to delete a person with all their records, and does so. */
export const deletePhrItem = (person: PhrPerson): void =>
  QVActionSheet.show({ customView: <QVDeletePhrPopUp phrData={person} /> });

function QVDeletePhrPopUp({ phrData }: { phrData: PhrPerson }) {
  const close = useCloseSheet();
  const reminders = useAppSelector((state) => state.phrData.reminders?.all) ?? [];
  const alarms = reminders.filter((one) => isSameId(one.phr_id, phrData.phr_id) && !hasEnded(one.end_date));
  const inProgramme = useReply(() => refillOf(phrData), phrData.phr_id);
  const appointment = appointmentLost(inProgramme.data?.twUser);
  const [remove, isDeleting] = useAction(async () => {
    const response = await deletePerson(phrData);
    close();
    if (response.code === 204) announce(t('deletedThis', phrData.name));
    else showAllResponseMessage(response);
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
          <Text style={styles.name}>{personName(phrData)}</Text>
          {` ${t('deletePhrQues2')}`}
        </Text>
      </View>
      {alarms.length > 0 && <Text style={styles.goesToo}>{t('alarmsGoToo', medicineNames(alarms))}</Text>}
      {appointment && <AnnouncedText style={styles.goesToo}>{appointment}</AnnouncedText>}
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
  goesToo: { marginBottom: 12, fontSize: '$14n', lineHeight: 26 },
  name: { color: '$gray1', fontFamily: '$fontBoldNew' },
});
