import { isRTL } from '#/platform/language';
import { QVImage } from './QVImage';

/** Points the way the language is read. */
export function ForwardArrow({ color, size = 16 }: { color: string; size?: number }) {
  return <QVImage source="ic_new_arrow_left" tintColor={color} mirrored={!isRTL()} style={{ size }} />;
}
