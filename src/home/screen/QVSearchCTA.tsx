/*
 * Draws a button in the shape of a search field; a press records the event and then opens the
 * search screen, where the typing happens.
 */
import { trackEvent } from '#/core/analytics';
import { navigate } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { look } from '#/home/look';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

/** Looks like a search field, and opens the search. */
export function QVSearchCTA({ isSubscribed }: { isSubscribed: boolean }) {
  const open = () => {
    trackEvent('Search Bar Clicked');
    navigate('QVSearch');
  };
  // Later styles win, so the pressed grey has to come after the box with its white background. The
  // spoken label is the hint without its dots. The shadow is for subscribers alone.
  return (
    <Pressable
      testID="searchBarCTA"
      accessibilityLabel={t('searchInQelvora')}
      onPress={open}
      style={({ pressed }) => [
        look.inset,
        look.row,
        styles.box,
        isSubscribed && look.shadow,
        pressed && styles.pressed,
      ]}
    >
      <QVImage source="ic_search_2" style={{ size: 20 }} />
      <Text testID="searchBarPlaceholder" style={styles.hint}>
        {`${t('searchInQelvora')} ...`}
      </Text>
    </Pressable>
  );
}

const styles = createStyles({
  box: { minHeight: 50, paddingHorizontal: 16, borderRadius: 14, backgroundColor: 'white' },
  pressed: { backgroundColor: '$gray8' },
  hint: { flex: 1, color: '$gray3', fontSize: '$13n' },
});
