import { pregnancyValue } from '#/core/settings/edition';
import { createStyles, themeValue } from '#/core/theme/styles';
import { useTinyStore } from '#/ui/hooks/tinyStore';
import { QVImage } from '#/ui/icons/QVImage';
import { Cover } from '#/ui/status/Cover';
import { lock } from './lock';

/** What the phone's list of recent apps shows of a member who has set the lock. It covers the view that holds it. */
export function AppCover() {
  if (useTinyStore(lock) !== 'left') return null;
  return (
    <Cover testID="cover" style={styles.white}>
      <QVImage
        source={pregnancyValue('ic_pregLogo', 'ic_logo1')}
        tintColor={themeValue('$primaryColor')}
        style={{ size: 96 }}
      />
    </Cover>
  );
}

const styles = createStyles({ white: { backgroundColor: 'white' } });
