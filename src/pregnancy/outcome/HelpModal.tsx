/*
 * Shows a supportive popup after a loss, with a button that closes it and opens the articles on
 * the subject.
 */
import { navigate } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Popup } from '#/pregnancy/shared/Popup';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

/** A word of support after a loss, with a way to read on. */
export function HelpModal({ close }: { close: () => void }) {
  const read = () => {
    // The popup goes first, so that it does not remain open behind or above the screen that
    // follows.
    close();
    // The keyword is the translated word, so what is looked up depends on the app's language.
    navigate('QVContentArticleVideo', { tabIndex: 0, keyword: t('miscarriage') });
  };
  return (
    <Popup label={t('wishHealth')} close={close}>
      <QVImage source="ic_miscarriage" style={styles.picture} />
      <Text accessibilityRole="header" style={styles.title}>
        {t('wishHealth')}
      </Text>
      <Text style={styles.text}>{t('provideHelp')}</Text>
      <QVButton label={t('readArticle')} disablePressedEffect onPress={read} />
    </Popup>
  );
}

const styles = createStyles({
  picture: { width: 130, height: 130, alignSelf: 'center' },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28, textAlign: 'center' },
  text: { marginBottom: 8, color: '$gray2', fontSize: '$12n', lineHeight: 26, textAlign: 'center' },
});
