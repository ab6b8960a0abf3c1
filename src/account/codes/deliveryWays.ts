import { countryInfo } from '#/core/countries/countries';
import { getCountryById } from '#/core/endpoints';
import type { DeliveryWay } from '#/core/records/signIn';
import { Constants } from '#/core/settings/constants';
import type { TextKey } from '#/core/text/translate';
import { useReply } from '#/ui/hooks/useReply';

/** Says above the number how its code was sent. */
export const sentLines: Record<DeliveryWay, TextKey> = {
  sms: 'verifyMobileSubTitleCodeSent',
  whatsapp: 'verifyMobileSubTitleCodeSentWAP',
  call: 'verifyMobileSubTitleCodeSentCall',
};

/** What the user's country offers beside SMS, which always is. */
type OfferedWays = { whatsapp: boolean; call: boolean };

/** Nothing until the country has answered; SMS alone when it could not. */
export function useOfferedWays(): OfferedWays | undefined {
  const id = countryInfo(Constants.COUNTRY_CODE)?.country_id;
  const fields = 'is_whatsapp_enabled,call_otp_enabled';
  const { data, isLoading } = useReply(() => getCountryById({ id, fields }), id, { isPublic: true });
  if (isLoading && !data) return undefined;
  return { whatsapp: Boolean(data?.is_whatsapp_enabled), call: Boolean(data?.call_otp_enabled) };
}

export const hasChoice = (ways?: OfferedWays): boolean => Boolean(ways?.whatsapp || ways?.call);
