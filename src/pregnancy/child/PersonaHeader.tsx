import { View } from 'react-native';
import { navigate, selectTab } from '#/core/navigation';
import type { PhrPerson } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { ageText } from '#/phr/shared/age';
import { UsualGrowth } from '#/pregnancy/shared/UsualGrowth';
import { navigationBack } from '#/ui/buttons/headerButtons';
import { IconButton } from '#/ui/buttons/IconButton';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { Backdrop } from './Backdrop';
import { ChildPicture } from './ChildPicture';
import { inGenitive } from './childAge';

type Props = {
  child: PhrPerson;
  /** Above the tabs the page needs a way back. */
  onBack?: () => void;
};

export function PersonaHeader({ child, onBack }: Props) {
  const age = ageText(child.date_of_birth);
  return (
    <Backdrop style={styles.band}>
      <View style={styles.controls}>
        {onBack && navigationBack(onBack, 'white', styles.back)}
        <Pressable
          testID="choose_child"
          accessibilityHint={t('ChooseYourChild')}
          onPress={() => navigate('QVChooseChild')}
          style={({ pressed }) => [
            styles.chip,
            child.gender === 'female' && styles.girl,
            pressed && styles.pressed,
          ]}
        >
          <ChildPicture child={child} size={36} />
          <Text numberOfLines={1} style={styles.chipName}>
            {child.name}
          </Text>
          <QVImage source="ic_arrow_down3" tintColor={themeValue('$gray1')} style={{ size: 18 }} />
        </Pressable>
        <IconButton
          icon="ic_user_new"
          label={t('moreTab')}
          tintColor="white"
          size={30}
          onPress={() => selectTab('QVMenuTab')}
          style={styles.account}
        />
      </View>
      {age ? (
        <View accessible accessibilityRole="header">
          <Text style={styles.name}>{`${child.name ?? ''} ${t('NowInLife')}`}</Text>
          <Text style={styles.age}>{inGenitive(age)}</Text>
        </View>
      ) : null}
      <UsualGrowth child={child} style={styles.growth} />
    </Backdrop>
  );
}

const styles = createStyles({
  band: { paddingTop: 0, borderBottomStartRadius: 24, borderBottomEndRadius: 24 },
  controls: { flexDirection: 'row', alignItems: 'center', padding: 16, paddingTop: 12 },
  back: { marginStart: -12 },
  chip: {
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    padding: 4,
    paddingEnd: 12,
    borderRadius: 22,
    backgroundColor: '$blue',
  },
  girl: { backgroundColor: '#F7588D' },
  pressed: { opacity: 0.8 },
  chipName: { flexShrink: 1, fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  account: { marginStart: 'auto' },
  name: { paddingHorizontal: 16, color: 'white', fontSize: '$16n', lineHeight: 30, textAlign: 'center' },
  age: {
    marginBottom: 16,
    color: 'white',
    fontFamily: '$fontBoldNew',
    fontSize: '$26n',
    lineHeight: 46,
    textAlign: 'center',
  },
  growth: { paddingHorizontal: 16, paddingBottom: 16 },
});
