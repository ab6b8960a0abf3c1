import { useLayoutEffect } from 'react';

import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { InsuranceForm, type InsuranceOffer } from './InsuranceForm';
import { QVBupa, QVTawuniya } from './insurers';

const insurers = new Map(Object.entries({ QVTawuniya, QVBupa }));

type Params = InsuranceOffer & { cardData?: string };

/** A plan that the member's insurer pays for. */
export function QVSubscribeThroughInsurance({ navigation, route }: ScreenProps<Params>) {
  const { cardData = '', ...offer } = route.params;
  useLayoutEffect(() => navigation.setOptions({ title: t('insuranceHeaderTitle') }), [navigation]);
  const insurer = insurers.get(cardData);
  return insurer ? <InsuranceForm navigation={navigation} insurer={insurer} {...offer} /> : null;
}
