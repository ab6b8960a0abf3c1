import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVContactWhatsapp } from '#/settings/shared/QVContactWhatsapp';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { Text } from '#/ui/text/Text';

/**
 * Operators give a number that was given up to somebody new, who can neither sign in to its account nor get one of their
 * own. Only the support can help them.
 */
export function showNumberOfAnother(): void {
  QVActionSheet.show({
    title: t('numberOfAnother'),
    customView: (
      <>
        <Text style={styles.text}>{t('otherNumberForOwnAccount')}</Text>
        <QVContactWhatsapp />
      </>
    ),
  });
}

const styles = createStyles({
  text: { paddingHorizontal: 20, paddingBottom: 8, color: '$gray2', fontSize: '$14n', lineHeight: 26 },
});
