import { useEffect, useState } from 'react';
import { View } from 'react-native';

import { createStyles } from '#/core/styles';
import { LoadFailed } from '#/ui/LoadFailed';
import { Spinner } from '#/ui/Spinner';
import { getUpdateThePhrList } from './getUpdateThePhrList';

/** After this long the member's persons are not on their way any more. */
const PATIENCE = 15_000;

/** Stands in until the member's persons have been read, which follows a login. */
export function PersonsAwaited() {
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

  return <View style={styles.screen}>{isLate ? <LoadFailed onRetry={retry} /> : <Spinner />}</View>;
}

const styles = createStyles({ screen: { flex: 1, justifyContent: 'center', backgroundColor: 'white' } });
