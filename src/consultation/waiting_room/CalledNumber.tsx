import { useState } from 'react';
import { View } from 'react-native';
import { changeOwnPhone } from '#/account/shared/changeOwnPhone';
import { shownPhone } from '#/account/shared/phones';
import { calledNumber } from '#/consultation/shared/calledNumber';
import { IN_APP_CALLS, stageOf } from '#/consultation/shared/consultationRecord';
import { navigate } from '#/core/navigation';
import type { Consultation } from '#/core/records/consultations';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { TextButton } from '#/ui/buttons/TextButton';
import { openOver } from '#/ui/overlays/openOver';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';

type Props = {
  consultation: Consultation;
  /** Nobody calls yet: who reads how the call comes would wait for it. */
  isUnsent?: boolean;
};

/** The number that the doctor has for a call, now or at a booked hour. It may be an old one. */
export function CalledNumber({ consultation, isUnsent }: Props) {
  const member = useAppSelector((state) => state.loggedUser);
  const [changed, setChanged] = useState<string>();
  const { patient, isOwn, ...called } = calledNumber(consultation, member);
  const latest = changed ?? called.phone;
  const isCalled = stageOf(consultation) === 'begun';
  // Who is called while they change their number is called on the old one.
  const [phone, setPhone] = useState(latest);
  if (phone !== latest && !isCalled) setPhone(latest);
  // A call in the app opens by itself.
  if (!member || !phone || (isCalled && consultation.service_provider === IN_APP_CALLS)) return null;
  // It may be another phone than the one on which somebody waits, and is not to be changed any more.
  if (isCalled) {
    return <AnnouncedText style={styles.called}>{t('callIsOnNumber', shownPhone(phone))}</AnnouncedText>;
  }

  // With the account's own number, its sign-in and the calls about everybody else would move to a relative's phone.
  const change = () =>
    isOwn
      ? changeOwnPhone(member)
      : navigate('QVChangeMobile', {
          phrInfo: { name: patient.name, ...patient.phr, phr_id: patient.phr_id },
          onComplete: setChanged,
        });
  // An appointment also shows in a sheet.
  const changeOver = () => void openOver(change);
  return (
    <View style={styles.row}>
      <Text style={styles.text}>{t(isUnsent ? 'numberOnceSent' : 'numberOfCall', shownPhone(phone))}</Text>
      <TextButton label={t('changePhoneNumber')} onPress={changeOver} />
    </View>
  );
}

const styles = createStyles({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: 4,
  },
  called: {
    marginBottom: 12,
    fontFamily: '$fontBoldNew',
    fontSize: '$16n',
    lineHeight: 30,
    textAlign: 'center',
  },
  text: { color: '$gray2', fontSize: '$13n', lineHeight: 24, textAlign: 'center' },
});
