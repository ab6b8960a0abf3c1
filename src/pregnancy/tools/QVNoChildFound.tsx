import { View } from 'react-native';

import { navigate } from '#/core/navigation';
import { openAuthFlow } from '#/core/session/session';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { hasNoBaby } from '#/pregnancy/shared/isPregnant';
import { QVNoResult } from '#/ui/status/QVNoResult';

/** Offers to add a child; a guest signs in first. Whoever has lost one isn't asked whether she has any. */
export function QVNoChildFound() {
  const isMember = useAppSelector((state) => state.loggedUser !== null);
  const hasLost = useAppSelector(hasNoBaby);
  const add = () => (isMember ? navigate('QVAddEditPHRPerson') : openAuthFlow());
  return (
    <View style={styles.middle}>
      <QVNoResult
        source="ic_children"
        title={hasLost ? undefined : t('noChildFound')}
        subTitle={hasLost ? undefined : t('childAddText')}
        action1Label={t('childAddTextBtnLabel')}
        onPressAction1={add}
      />
    </View>
  );
}

const styles = createStyles({ middle: { flexGrow: 1, justifyContent: 'center' } });
