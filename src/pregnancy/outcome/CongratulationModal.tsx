import { Image } from 'react-native';

import { navigate } from '#/core/navigation';
import { isPregnancyApp } from '#/core/settings/edition';
import { useAppDispatch } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { openProfile } from '#/phr/shared/openProfile';
import { youngestChild } from '#/phr/shared/relations';
import { switchToPhr } from '#/phr/shared/switchToPhr';
import { useChildren } from '#/pregnancy/child/useChildren';
import { Popup } from '#/pregnancy/shared/Popup';
import { QVButton } from '#/ui/buttons/QVButton';
import { TextButton } from '#/ui/buttons/TextButton';
import { Text } from '#/ui/text/Text';

/** Congratulates on a birth, and leads to the pages of the newborn. */
export function CongratulationModal({ close }: { close: () => void }) {
  const dispatch = useAppDispatch();
  const children = useChildren();
  const newborn = youngestChild(children);
  const isOnly = children.filter((one) => one.date_of_birth === newborn?.date_of_birth).length === 1;

  const openNewborn = () => {
    close();
    if (!newborn) return;
    // Only the pregnancy edition has a tab for a child.
    if (isPregnancyApp()) switchToPhr(newborn, dispatch);
    else openProfile(newborn);
  };

  const addTwin = () => {
    close();
    const { date_of_birth, delivery_method, phr_relation_type_id } = newborn ?? {};
    navigate('QVAddEditPHRPerson', { phr: { date_of_birth, delivery_method, phr_relation_type_id } });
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
      <Text style={styles.text}>{t('signsAfterBirth')}</Text>
      <QVButton label={t('congratulationBtnText')} onPress={openNewborn} />
      {isOnly && <TextButton label={t('addTwin')} onPress={addTwin} />}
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
