import { View } from 'react-native';

import { pregnancyValue } from '#/core/edition';
import type { ScreenProps } from '#/core/routes';
import { createStyles } from '#/core/styles';
import { t } from '#/core/translate';
import { EmptySection } from './EmptySection';

/** Stands in for a screen about a person that was opened without saying whose, and leads to the family. */
export function NoPerson({ navigation }: Pick<ScreenProps, 'navigation'>) {
  return (
    <View style={styles.screen}>
      <EmptySection
        icon="ic_report"
        title={t('phr')}
        text={t('noResultForNow')}
        action={{
          label: t(pregnancyValue('profile_list_my_children', 'flowOverView_family_members')),
          onPress: () => navigation.popTo('QVPHRFamilyList'),
        }}
      />
    </View>
  );
}

const styles = createStyles({ screen: { flex: 1, backgroundColor: 'white' } });
