import { useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { View } from 'react-native';

import type { Navigation } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { LoadFailed } from '#/ui/status/LoadFailed';
import { SignInOffer } from '#/ui/status/SignInOffer';
import { Spinner } from '#/ui/status/Spinner';
import { getUpdateThePhrList } from './getUpdateThePhrList';
import { NoPerson } from './NoPerson';

/** After this long the member's persons are not on their way any more. */
const PATIENCE = 15_000;

/** Stands in until the member's persons have been read, which follows a login. The one that is wanted may be missing. */
export function PersonsAwaited() {
  const member = useAppSelector((state) => state.loggedUser);
  const navigation = useNavigation<Navigation>();
  if (member?.phrs && !member.loading) return <NoPerson navigation={navigation} />;
  return <View style={styles.screen}>{member ? <Waiting /> : <SignInOffer title={t('phr')} />}</View>;
}

function Waiting() {
  const [isLate, setIsLate] = useState(false);

  useEffect(() => {
    if (isLate) return;
    const timer = setTimeout(() => setIsLate(true), PATIENCE);
    return () => clearTimeout(timer);
  }, [isLate]);

  const retry = async () => {
    setIsLate(false);
    await getUpdateThePhrList();
    setIsLate(true);
  };

  return isLate ? <LoadFailed onRetry={retry} /> : <Spinner />;
}

const styles = createStyles({ screen: { flex: 1, justifyContent: 'center', backgroundColor: 'white' } });
