import { View } from 'react-native';

import { whoseAccount } from '#/account/shared/whoseAccount';
import { isToCome } from '#/consultation/shared/consultationRecord';
import { patientOf } from '#/consultation/shared/PatientChip';
import { getCurrentConsultation } from '#/core/endpoints';
import { navigate } from '#/core/navigation';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isoDay, namedDay } from '#/core/utils/dates';
import { localMoment } from '#/core/utils/moments';
import { QVButton } from '#/ui/buttons/QVButton';
import { useReply } from '#/ui/hooks/useReply';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { keptUntil, sayKeptUntil } from '../shared/nextPayment';

export function showCancelPrompt(planID?: number): void {
  QVActionSheet.show({ customView: <CancelPrompt planID={planID} /> });
}

function CancelPrompt({ planID }: { planID?: number }) {
  const member = useAppSelector((state) => state.loggedUser);
  const end = keptUntil(member);
  // Nobody cancels before they know what else ends with the plan.
  const { data: current, isLoading } = useReply(() => getCurrentConsultation({ expand: 'info,phr' }));
  const day = localMoment(current?.scheduled_to);
  const isLost = current && isToCome(current) && end && isoDay(day) >= end;
  const goOn = () => {
    QVActionSheet.hide();
    navigate('QVUnsubscribeVC', { planID });
  };
  return (
    <View style={styles.sheet}>
      <Text accessibilityRole="header" style={styles.question}>
        {end ? t('renewalStopsKept', sayKeptUntil(member)) : t('renewalStops')}
      </Text>
      <Text style={styles.account}>{t('planEndsForAll', whoseAccount())}</Text>
      {isLost && (
        <AnnouncedText style={styles.question}>
          {t('followUpIsBooked', namedDay(day), patientOf(current) ?? '')}
        </AnnouncedText>
      )}
      <View style={styles.buttons}>
        <QVButton label={t('continue')} loading={isLoading} onPress={goOn} containerStyle={styles.wide} />
        <QVButton
          secondary
          label={t('back')}
          onPress={() => QVActionSheet.hide()}
          containerStyle={styles.narrow}
        />
      </View>
    </View>
  );
}

const styles = createStyles({
  sheet: { gap: 24, padding: 20, paddingTop: 28 },
  question: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 28, textAlign: 'center' },
  account: { color: '$gray2', fontSize: '$13n', lineHeight: 24, textAlign: 'center' },
  buttons: { flexDirection: 'row', gap: 12 },
  wide: { flex: 2, paddingHorizontal: 8 },
  narrow: { flex: 1, paddingHorizontal: 8 },
});
