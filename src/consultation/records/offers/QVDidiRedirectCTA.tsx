import { View } from 'react-native';

import { Section } from '#/consultation/records/pieces';
import { recordStyles } from '#/consultation/records/recordStyles';
import { trackEvent } from '#/core/analytics';
import { openWebAddress } from '#/core/links/openWebAddress';
import type { Consultation } from '#/core/records/consultations';
import { Constants } from '#/core/settings/constants';
import { useAppSelector } from '#/core/store/store';
import { localName } from '#/core/text/localName';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { referralsOf } from './chooseOffer';
import { partnerLink } from './partnerLink';

/** Leads to a partner that books appointments with specialists. */
export function QVDidiRedirectCTA({ consultationDetails }: { consultationDetails: Consultation }) {
  // The number of the sign-in stays as it was when the member changes phones.
  const phone = useAppSelector(({ loggedUser }) => loggedUser?.phone || loggedUser?.msisdn);
  const [referral = {}] = referralsOf(consultationDetails);

  const book = () => {
    const { consultation_id } = consultationDetails;
    trackEvent('Didi Booking Appointment', { urlSource: 'recommendation', consultation_id });
    if (Constants.DIDI_LINK)
      openWebAddress(partnerLink(Constants.DIDI_LINK, consultationDetails, phone ?? ''));
  };

  return (
    <Section title={localName(referral)}>
      <Text style={recordStyles.text}>{t('advice_didi_speciality', localName(referral))}</Text>
      <QVButton removeShadow label={t('book_now')} onPress={book} />
      <View style={styles.partner}>
        <Text style={recordStyles.small}>{t('using_by')}</Text>
        <QVImage source="ic_didi_logo" style={styles.logo} />
      </View>
    </Section>
  );
}

const styles = createStyles({
  partner: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  logo: { width: 56, height: 28 },
});
