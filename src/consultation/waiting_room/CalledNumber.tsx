import { useState } from 'react';
import { View } from 'react-native';
import { changeOwnPhone } from '#/account/shared/changeOwnPhone';
import { navigate } from '#/core/navigation';
import type { ConsultationPatient } from '#/core/records/consultations';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { TextButton } from '#/ui/buttons/TextButton';
import { leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';

/** The number that the doctor has for a call. It may be an old one. */
export function CalledNumber({ patient: { phr_id, phr } }: { patient: ConsultationPatient }) {
  const member = useAppSelector((state) => state.loggedUser);
  const [changed, setChanged] = useState<string>();
  // Somebody of the family may have a number of their own, or be called on the member's.
  const isOfPatient = phr_id !== member?.myPhr?.phr_id && Boolean(phr?.phone);
  const phone = changed ?? (isOfPatient ? phr?.phone : member?.phone);
  if (!member || !phone) return null;

  const change = () =>
    isOfPatient
      ? navigate('QVChangeMobile', { phrInfo: { ...phr, phr_id }, onComplete: setChanged })
      : changeOwnPhone(member);
  return (
    <View style={styles.row}>
      <Text style={styles.text}>{t('numberOfCall', leftToRight(phone))}</Text>
      <TextButton label={t('changePhoneNumber')} onPress={change} />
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
  text: { color: '$gray2', fontSize: '$13n', lineHeight: 24, textAlign: 'center' },
});
