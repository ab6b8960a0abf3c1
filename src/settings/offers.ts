import { useState } from 'react';

import { useEvent } from '#/core/events';
import { Constants } from '#/core/settings/constants';

/** What is offered in some countries only. */
type Offers = { hasProgrammes: boolean; hasStore: boolean };

/** Follows the user's country and the remote configuration, either of which may arrive late. */
export function useOffers(): Offers {
  const [offers, setOffers] = useState(offersNow);
  useEvent('countryCodeChanged', () => setOffers(offersNow()));
  useEvent('ABTESTLoaded', () => setOffers(offersNow()));
  return offers;
}

function offersNow(): Offers {
  const { ProductionMode, enable_cdm, cmd_countries, DRUG_DELIVERY_COUNTRY_STRINGS } = Constants;
  return {
    hasProgrammes: !ProductionMode || (enable_cdm === 'true' && namesOwnCountry(cmd_countries)),
    hasStore: namesOwnCountry(DRUG_DELIVERY_COUNTRY_STRINGS),
  };
}

function namesOwnCountry(codes: string | readonly string[] = ''): boolean {
  const own = Constants.COUNTRY_CODE?.toUpperCase();
  return own ? String(codes).toUpperCase().split(/\W+/).includes(own) : false;
}
