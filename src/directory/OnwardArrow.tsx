import { createStyles, themeValue } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { QVImage } from '#/ui/QVImage';

/** Stands at the end of a row that leads to another screen. */
export function OnwardArrow() {
  return (
    <QVImage
      source="ic_arrow_left_new"
      tintColor={themeValue('$primaryColor2')}
      mirrored={!isRTL()}
      style={styles.arrow}
    />
  );
}

const styles = createStyles({
  arrow: { width: 20, height: 20 },
});
