import type { ReactNode } from 'react';
import { View } from 'react-native';

import { cancelCdmAppointment, getCdmRefillStatus } from '#/core/endpoints';
import { navigate } from '#/core/navigation';
import type { PhrId } from '#/core/records/health';
import type { CdmRefill, TwUser } from '#/core/records/programmes';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { useAction } from '#/ui/hooks/useAction';
import { useReply } from '#/ui/hooks/useReply';
import { QVImage } from '#/ui/icons/QVImage';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { useCloseSheet } from '#/ui/overlays/useCloseSheet';
import { announce } from '#/ui/text/announcements';
import { ChoiceSheet } from '../parts/ChoiceSheet';
import { CardLines } from '../parts/LinkCard';
import { ProgrammeButton } from '../parts/ProgrammeButton';
import { appointmentTime } from './appointmentTime';
import { AppointmentFacts } from './DoctorLines';

/** A person's next appointment with a doctor of the programme, or the offer to book one. */
export function AppointmentBox({ phrId, twUser }: { phrId: PhrId; twUser?: TwUser | null }) {
  if (!twUser?.tw_user_id) return null;
  const { tw_user_id, nextTwUserRefill } = twUser;
  if (nextTwUserRefill?.tw_user_refill_id) return <Booked refill={nextTwUserRefill} />;

  const picture = (
    <View style={styles.circle}>
      <QVImage source="ic_blue_doctor" tintColor={themeValue('$blue6')} style={{ size: 36 }} />
    </View>
  );
  return (
    <Box title={t('BookAppointmentWithDoctor')} picture={picture}>
      <ProgrammeButton
        look="teal"
        label={t('cdmBookNow')}
        onPress={() => navigate('QVDoctorsList', { phrId, tw_user_id })}
      />
    </Box>
  );
}

/** The person's record has the day and time. Only the doctor has to be asked for. */
function Booked({ refill }: { refill: CdmRefill }) {
  const id = refill.tw_user_refill_id;
  const details = useReply(
    () => getCdmRefillStatus({ id, expand: 'location,location.specialty,location.avatar' }),
    id,
    { onFailure: showAllResponseMessage },
  );
  const [cancel, isCancelling] = useAction(async () => {
    const response = await cancelCdmAppointment({ id });
    if (response.code !== 200) showAllResponseMessage(response);
    else announce(t('Stonecanceled'));
  });
  if (details.isLoading) return null;

  const facts = <AppointmentFacts doctor={details.data?.location} {...appointmentTime(refill.refill_date)} />;
  const picture = <QVImage source="ic_cdmReminder" tintColor={themeValue('$blue6')} style={{ size: 56 }} />;
  return (
    <Box title={t('AppointmentWithDoctor')} picture={picture}>
      {facts}
      <ProgrammeButton
        look="light"
        label={t('cancelBookingTitle')}
        disabled={isCancelling}
        onPress={() => QVActionSheet.show({ customView: <CancelSheet cancel={cancel}>{facts}</CancelSheet> })}
      />
    </Box>
  );
}

function CancelSheet({ cancel, children }: { cancel: () => Promise<void>; children: ReactNode }) {
  const close = useCloseSheet();
  const [confirm, isBusy] = useAction(() => cancel().then(close));
  return (
    <ChoiceSheet
      title={t('confirmCancel')}
      text={t('confirmCancelSubText')}
      deed={{
        testID: 'confirm_cancel',
        look: 'red',
        label: t('dismissAlarmNotification'),
        loading: isBusy,
        onPress: confirm,
      }}
    >
      {children}
    </ChoiceSheet>
  );
}

function Box({ title, picture, children }: { title: string; picture: ReactNode; children: ReactNode }) {
  return (
    <View testID="appointment_box" style={styles.box}>
      <View style={styles.head}>
        <CardLines title={title} text={t('youWillBeContacted')} />
        {picture}
      </View>
      {children}
    </View>
  );
}

const styles = createStyles({
  box: { gap: 12, padding: 14, borderWidth: 1, borderColor: '$orange3', borderRadius: 14 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  circle: {
    width: 56,
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 28,
    backgroundColor: '$backgroundBlue',
  },
});
