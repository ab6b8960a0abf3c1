import type { StyleProp, TextStyle } from 'react-native';
import { shownPhone } from '#/account/shared/phones';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { Text } from '#/ui/text/Text';

/** Whoever books on the account of somebody else would wait for the doctor's answer on their own phone. */
export function SmsGoesTo({ style }: { style: StyleProp<TextStyle> }) {
  const phone = useAppSelector((state) => state.loggedUser?.phone);
  return phone ? <Text style={style}>{t('visitSmsGoesTo', shownPhone(phone))}</Text> : null;
}
