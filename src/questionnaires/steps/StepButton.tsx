/*
 * Draws the steps' button as a QVButton coloured by isCdm and by whether it is disabled; with
 * isCdm set, the caller's color has no effect.
 */
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import type { ColorVariable } from '#/core/theme/theme';
import { QVButton, type QVButtonProps } from '#/ui/buttons/QVButton';

type Props = QVButtonProps & { isCdm?: boolean; color?: ColorVariable };

/** The button by which a step answers. */
export function StepButton({ label = t('continue'), isCdm, color = '$primaryColor', ...props }: Props) {
  const on = isCdm ? '$blue6' : color;
  const off = isCdm ? '$blueDisable' : '$disabledBackground';
  // The spread comes first, so that the label and styles set here win. The caller's containerStyle
  // stands last in its array and can still override the background.
  return (
    <QVButton
      {...props}
      label={label}
      containerStyle={[{ backgroundColor: themeValue(props.disabled ? off : on) }, props.containerStyle]}
      labelStyle={props.disabled && (isCdm ? styles.white : styles.gray)}
    />
  );
}

const styles = createStyles({ white: { color: 'white' }, gray: { color: '$gray3' } });
