import { View } from 'react-native';
import type { ScreenProps } from '#/core/routes';
import { pregnancyValue } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { EmptySection } from '#/ui/status/EmptySection';

/** Stands in for a screen about a person that was opened without saying whose, and leads to the family. */
export function NoPerson({ navigation }: Pick<ScreenProps, 'navigation'>) {
  return (
    <View testID="no_person" style={styles.screen}>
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
