import { View } from 'react-native';

import { pregnancyValue } from '#/core/settings/edition';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVImage } from '#/ui/QVImage';
import { useTinyStore } from '#/ui/tinyStore';
import { lock } from './lock';

/** What the phone's list of recent apps shows of a member who has set the lock. It covers the view that holds it. */
export function AppCover() {
  if (useTinyStore(lock) !== 'left') return null;
  return (
    <View testID="cover" style={styles.cover}>
      <QVImage
        source={pregnancyValue('ic_pregLogo', 'ic_logo1')}
        tintColor={themeValue('$primaryColor')}
        style={{ size: 96 }}
      />
    </View>
  );
}

const styles = createStyles({
  cover: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    end: 0,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'white',
  },
});
