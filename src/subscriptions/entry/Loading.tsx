import { ActivityIndicator } from 'react-native';

import { t } from '#/core/text/translate';
import { themeValue } from '#/core/theme/styles';

/** Holds the place of the plans while they are read. */
export function Loading({ height }: { height: number }) {
  return (
    <ActivityIndicator
      aria-label={t('pleaseWait')}
      size="large"
      color={themeValue('$primaryColor')}
      style={{ height }}
    />
  );
}
