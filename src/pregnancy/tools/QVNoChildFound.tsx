import { View } from 'react-native';

import { navigate } from '#/core/navigation';
import { openAuthFlow } from '#/core/session/session';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVNoResult } from '#/ui/status/QVNoResult';

/** Offers to add a child; a guest signs in first. */
export function QVNoChildFound() {
  const isMember = useAppSelector((state) => state.loggedUser !== null);
  const add = () => (isMember ? navigate('QVAddEditPHRPerson') : openAuthFlow());
  return (
    <View style={styles.middle}>
      <QVNoResult
        source="ic_children"
        title={t('noChildFound')}
        subTitle={t('childAddText')}
        action1Label={t('childAddTextBtnLabel')}
        onPressAction1={add}
      />
    </View>
  );
}

const styles = createStyles({ middle: { flexGrow: 1, justifyContent: 'center' } });
