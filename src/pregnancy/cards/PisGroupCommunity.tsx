import { Image, View } from 'react-native';

import { navigationReset } from '#/core/navigation';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVImage } from '#/ui/icons/QVImage';
import { Invitation } from './Invitation';

/** Invites to the mothers' community until she has joined it. */
export function PisGroupCommunity() {
  const hasJoined = useAppSelector((state) => state.pis.joined);
  if (hasJoined) return null;
  return (
    <Invitation
      title={t('JoinPemoCommunity')}
      text={t('JoinPemoCommunitySub')}
      action={t('fibriCheckJoinUs')}
      onPress={() => navigationReset('QVPregnancyPISTAB', { index: 0 })}
    >
      <Image aria-hidden source={require('#/assets/pisGroupComm.png')} style={styles.backdrop} />
      <View style={styles.top}>
        <QVImage source="ic_ar_preg_logo" tintColor="white" style={styles.logo} />
      </View>
    </Invitation>
  );
}

const styles = createStyles({
  backdrop: { position: 'absolute', width: '100%', height: '100%' },
  top: { marginTop: 16, marginStart: 16, marginBottom: -8 },
  logo: { width: 84, height: 32 },
});
