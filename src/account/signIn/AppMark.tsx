import { pregnancyValue } from '#/core/settings/edition';
import { QVImage } from '#/ui/icons/QVImage';

/** The running edition's mark, on a dark picture. */
export function AppMark({ size }: { size: number }) {
  return <QVImage source={pregnancyValue('ic_pregLogo', 'ic_logo1')} tintColor="white" style={{ size }} />;
}
