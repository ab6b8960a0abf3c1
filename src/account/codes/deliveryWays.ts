import { useEffect, useState } from 'react';
import { countryInfo } from '#/core/countries/countries';
import { getCountryById } from '#/core/endpoints';
import type { DeliveryWay } from '#/core/records/signIn';
import { Constants } from '#/core/settings/constants';
import type { TextKey } from '#/core/text/translate';

/** Says above the number how its code was sent. */
export const sentLines: Record<DeliveryWay, TextKey> = {
  sms: 'verifyMobileSubTitleCodeSent',
  whatsapp: 'verifyMobileSubTitleCodeSentWAP',
  call: 'verifyMobileSubTitleCodeSentCall',
};

/** What the user's country offers beside SMS, which always is. */
export type OfferedWays = { whatsapp: boolean; call: boolean };

async function fetchCountryInfo(): Promise<OfferedWays> {
  const { data } = await getCountryById({
    id: countryInfo(Constants.COUNTRY_CODE)?.country_id,
    fields: 'is_whatsapp_enabled,call_otp_enabled',
  });
  return { whatsapp: Boolean(data?.is_whatsapp_enabled), call: Boolean(data?.call_otp_enabled) };
}

/** Nothing until the country has answered; SMS alone when it could not. */
export function useOfferedWays(): OfferedWays | undefined {
  const [ways, setWays] = useState<OfferedWays>();
  useEffect(() => {
    fetchCountryInfo().then(setWays);
  }, []);
  return ways;
}

export const hasChoice = (ways?: OfferedWays): boolean => Boolean(ways?.whatsapp || ways?.call);
