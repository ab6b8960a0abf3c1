import { themeValue } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { QVImage } from '#/ui/icons/QVImage';

/** At the end of a row that opens: it points along the line while closed, and down while open. */
export function OpeningArrow({ isOpen }: { isOpen: boolean }) {
  return (
    <QVImage
      source={isOpen ? 'ic_arrowwas_exRotate' : 'ic_arrowwas_ex'}
      tintColor={themeValue('$primaryColor')}
      mirrored={!isRTL()}
      style={{ size: 22 }}
    />
  );
}
