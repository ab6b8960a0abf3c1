import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';

/** The quiet way out of an offer, under its buttons. */
export function LaterLink({ label, onPress }: { label: string; onPress: () => void }) {
  return (
    <QVButton
      secondary
      disablePressedEffect
      label={label}
      onPress={onPress}
      containerStyle={styles.box}
      labelStyle={styles.label}
    />
  );
}

const styles = createStyles({
  box: { minHeight: 44, borderColor: 'transparent' },
  label: { color: '$gray3', fontSize: '$14n' },
});
