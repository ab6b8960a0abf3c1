import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';

/** What the member was writing or had sent when the doctor left. */
export function NotSent({ typed }: { typed: string }) {
  return (
    <>
      <AnnouncedText style={[styles.text, styles.title]}>{t('leftTextNotSent')}</AnnouncedText>
      {typed && <Text style={styles.text}>{typed}</Text>}
    </>
  );
}

const styles = createStyles({
  title: { color: '$red1', fontFamily: '$fontBoldNew' },
  text: { fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
});
