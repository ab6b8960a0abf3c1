/*
 * Shows a congratulation popup whose button closes it and opens the pages of the newest child. The
 * family list is requested at the press, and the children already known serve if that request
 * fails.
 */
import { Image } from 'react-native';

import { getPhrList } from '#/core/endpoints';
import { useAppDispatch } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isChild } from '#/phr/shared/relations';
import { switchToPhr } from '#/phr/shared/switchToPhr';
import { useChildren } from '#/pregnancy/child/useChildren';
import { Popup } from '#/pregnancy/shared/Popup';
import { QVButton } from '#/ui/buttons/QVButton';
import { Text } from '#/ui/text/Text';

/** Congratulates on a birth, and leads to the pages of the newborn. */
export function CongratulationModal({ close }: { close: () => void }) {
  const dispatch = useAppDispatch();
  const children = useChildren();

  const openNewborn = async () => {
    // Closes before the request, so the popup does not stay up while waiting. The rest uses values
    // captured at the press and sets no state of this component.
    close();
    const response = await getPhrList({ 'per-page': 50 });
    // The last child in the list is taken for the newborn, so this relies on the order of the
    // list, within the 50 entries asked for. The known children are used when the code is not 200,
    // not when a successful reply holds no child.
    const newborn = response.code === 200 ? response.data?.findLast(isChild) : children.at(-1);
    // With no child found, the popup has closed and nothing else happens.
    if (newborn) switchToPhr(newborn, dispatch);
  };

  return (
    <Popup
      label={t('congratulation')}
      close={close}
      backdropStyle={styles.backdrop}
      background={
        <Image aria-hidden source={require('#/assets/backgroundCongrats.png')} style={styles.background} />
      }
    >
      <Image aria-hidden source={require('#/assets/congrats.png')} style={styles.picture} />
      <Text accessibilityRole="header" style={styles.title}>
        {t('congratulation')}
      </Text>
      <Text style={styles.text}>{t('congratulationSubText')}</Text>
      <QVButton label={t('congratulationBtnText')} onPress={openNewborn} />
    </Popup>
  );
}

const styles = createStyles({
  backdrop: { backgroundColor: 'rgba(51, 51, 51, 0.9)' },
  background: { position: 'absolute', width: '100%', height: '100%' },
  picture: { width: 160, height: 160, alignSelf: 'center' },
  title: { color: '$primaryColor', fontFamily: '$fontBoldNew', fontSize: '$22n', textAlign: 'center' },
  text: { marginBottom: 8, color: '$gray2', fontSize: '$14n', lineHeight: 28, textAlign: 'center' },
});
