import { useState } from 'react';
import { View } from 'react-native';

import { openLabOffer } from '#/consultation/records/labOffer';
import { Badge, SmallButton } from '#/consultation/records/pieces';
import { recordStyles } from '#/consultation/records/recordStyles';
import { navigate } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { useAfter } from '#/ui/hooks/useAfter';
import { Text } from '#/ui/text/Text';
import { BannerFrame } from './BannerFrame';
import { RoundButton } from './BannerQuestion';
import type { BannerProps } from './chooseBanner';
import { type BannerName, hideBanner } from './hideBanner';

const HIDE_DELAY = 1000;

/** Offers a home visit for the prescribed tests. */
export function QVLabsBanner(props: BannerProps) {
  const take = useOffer(props, 'Labs', openLabOffer);
  return (
    <BannerFrame title={t('labsBannerTitle')} consultation={props.consultationInfo}>
      <View style={recordStyles.row}>
        <Badge label={t('discountTwenty')} />
        <Text style={[recordStyles.title, recordStyles.grow]}>{t('forQelvoraSubscribers')}</Text>
      </View>
      <Text style={recordStyles.text}>{t('labBannerQuestion')}</Text>
      <SmallButton label={t('details')} onPress={take} />
    </BannerFrame>
  );
}

/** Offers reminders of the prescribed drugs. */
export function QVDrugsBanner(props: BannerProps) {
  const { consultation_id, phr_id, info } = props.consultationInfo;
  const take = useOffer(props, 'Drugs', () =>
    navigate('QVPhrRecommendationDrug', { consultationId: consultation_id, phr_id, consultationInfo: info }),
  );
  return (
    <BannerFrame title={t('drugsBannerTitle')}>
      <View style={recordStyles.row}>
        <Text style={[recordStyles.text, recordStyles.grow]}>{t('addDrugsToReminder')}</Text>
        <RoundButton icon="ic_add_circle_primary" label={t('phrBannerCtaTitle')} onPress={take} />
      </View>
    </BannerFrame>
  );
}

/** An offer that has been taken is not made again. */
function useOffer({ consultationInfo, onHide }: BannerProps, name: BannerName, open: () => void) {
  const [isTaken, setIsTaken] = useState(false);
  useAfter(HIDE_DELAY, onHide, isTaken);
  return () => {
    open();
    hideBanner(consultationInfo.consultation_id, name);
    setIsTaken(true);
  };
}
