import type { StyleProp, TextStyle } from 'react-native';
import { t } from '#/core/text/translate';
import { device } from '#/platform/device';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';

/** Whether the doctor hears the member. Behind another app an Android phone may silence the call. */
export function Audibility({ isHeard, style }: { isHeard: boolean; style: StyleProp<TextStyle> }) {
  if (!isHeard) return <AnnouncedText style={style}>{t('doctorCantHear')}</AnnouncedText>;
  return device.os === 'android' && <Text style={style}>{t('heardWhileOpen')}</Text>;
}
