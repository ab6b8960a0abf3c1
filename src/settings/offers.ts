import { useReducer } from 'react';

import { countryList } from '#/core/countries/countries';
import { useEvent } from '#/core/events';
import { Constants } from '#/core/settings/constants';
import { useAppSelector } from '#/core/store/store';

/** What is offered in some countries only. Whoever travels keeps the way to what they have at home. */
export type Offers = { hasProgrammes: boolean; hasStore: boolean; mayHaveOrders: boolean };

/** Follows the user's country and the remote configuration, either of which may arrive late. */
export function useOffers(): Offers {
  const home = useAppSelector(({ loggedUser }) => loggedUser?.country_id);
  const [, follow] = useReducer((count: number) => count + 1, 0);
  useEvent('countryCodeChanged', follow);
  useEvent('ABTESTLoaded', follow);

  const { ProductionMode, enable_cdm, cmd_countries, DRUG_DELIVERY_COUNTRY_STRINGS } = Constants;
  const here = Constants.COUNTRY_CODE;
  const either = [here, countryList.find(({ country_id }) => country_id === home)?.iso2];
  return {
    hasProgrammes: !ProductionMode || (enable_cdm === 'true' && namesOneOf(either, cmd_countries)),
    hasStore: namesOneOf([here], DRUG_DELIVERY_COUNTRY_STRINGS),
    mayHaveOrders: namesOneOf(either, DRUG_DELIVERY_COUNTRY_STRINGS),
  };
}

function namesOneOf(own: (string | null | undefined)[], codes: string | readonly string[] = ''): boolean {
  const named = String(codes).toUpperCase().split(/\W+/);
  return own.some((code) => code && named.includes(code.toUpperCase()));
}
