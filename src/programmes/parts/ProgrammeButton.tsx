import { createStyles, themeValue } from '#/core/theme/styles';
import type { ColorVariable } from '#/core/theme/theme';
import { QVButton, type QVButtonProps } from '#/ui/buttons/QVButton';

const looks = {
  main: ['$blue6', undefined],
  light: ['$backgroundBlue', '$blue6'],
  grey: ['$gray6', '$blue6'],
  off: ['$gray6', '$gray3'],
  teal: ['$teal1', undefined],
  red: ['$red4', undefined],
} satisfies Record<string, [background: ColorVariable, label: ColorVariable | undefined]>;

type Props = QVButtonProps & { look?: keyof typeof looks };

/** A button in the colours of the programmes. */
export function ProgrammeButton({ look = 'main', ...props }: Props) {
  const [background, label] = looks[look];
  const color = label ? themeValue(label) : 'white';
  return (
    <QVButton
      removeShadow
      iconTintColor={color}
      iconStyle={styles.icon}
      {...props}
      containerStyle={[styles.box, { backgroundColor: themeValue(background) }, props.containerStyle]}
      labelStyle={[styles.label, { color }, props.labelStyle]}
    />
  );
}

const styles = createStyles({
  box: { minHeight: 48, paddingHorizontal: 12 },
  label: { fontSize: '$14n' },
  icon: { width: 20, height: 20 },
});
