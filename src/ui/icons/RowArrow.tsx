import { themeValue } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { QVImage } from './QVImage';

/** Stands at the end of a row that leads to another screen. */
export function RowArrow({ color = themeValue('$gray4'), size = 20 }: { color?: string; size?: number }) {
  return <QVImage source="ic_arrow_left_new" tintColor={color} mirrored={!isRTL()} style={{ size }} />;
}
