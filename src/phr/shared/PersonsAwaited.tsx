import { useEffect, useState } from 'react';
import { View } from 'react-native';

import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { LoadFailed } from '#/ui/status/LoadFailed';
import { SignInOffer } from '#/ui/status/SignInOffer';
import { Spinner } from '#/ui/status/Spinner';
import { getUpdateThePhrList } from './getUpdateThePhrList';

/** After this long the member's persons are not on their way any more. */
const PATIENCE = 15_000;

/** Stands in until the member's persons have been read, which follows a login. */
export function PersonsAwaited() {
  const isSignedIn = useAppSelector((state) => state.loggedUser !== null);
  return <View style={styles.screen}>{isSignedIn ? <Waiting /> : <SignInOffer title={t('phr')} />}</View>;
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
