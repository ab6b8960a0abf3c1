import { View } from 'react-native';
import { goBack, selectTab } from '#/core/navigation';
import { openAuthFlow } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { isPregnancyApp } from '#/core/settings/edition';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVNotificationCenterBtn } from '#/home/shared/QVNotificationCenterBtn';
import { isRTL } from '#/platform/language';
import { changeLanguage } from '#/settings/shared/changeLanguage';
import { navigationBack } from '#/ui/buttons/headerButtons';
import { Pressable } from '#/ui/buttons/Pressable';
import { TextButton } from '#/ui/buttons/TextButton';
import { QVImage } from '#/ui/icons/QVImage';
import { Avatar } from '#/ui/people/Avatar';
import { Text } from '#/ui/text/Text';

export function ContentHeader({ hasBack }: { hasBack: boolean }) {
  return (
    <View style={[styles.header, hasBack && styles.withBack]}>
      {hasBack && navigationBack(goBack)}
      <Text accessibilityRole="header" style={styles.title}>
        {t('medicalContentTabV')}
      </Text>
      {!isPregnancyApp() && <Controls />}
    </View>
  );
}

function Controls() {
  const member = useAppSelector((state) => state.loggedUser);
  if (!member) {
    return (
      <>
        <TextButton
          label={isRTL() ? 'EN' : 'AR'}
          color="white"
          onPress={() => changeLanguage('Content Home')}
          style={styles.target}
        />
        <TextButton label={t('SignIn')} color="white" onPress={() => openAuthFlow()} style={styles.signIn} />
      </>
    );
  }
  const { customTertiaryColor } = Constants;
  return (
    <>
      <QVNotificationCenterBtn
        style={customTertiaryColor ? { backgroundColor: customTertiaryColor } : undefined}
      />
      <Pressable
        testID="content_profile"
        accessibilityLabel={t('my_profile_navi_title')}
        onPress={() => selectTab('QVMenuTab')}
        style={styles.target}
      >
        {member.imageLink ? (
          <Avatar url={member.imageLink} size={38} />
        ) : (
          <View style={styles.figure}>
            <QVImage source="ic_profile_skin" tintColor="white" style={styles.figureIcon} />
          </View>
        )}
      </Pressable>
    </>
  );
}

const styles = createStyles({
  header: {
    minHeight: 56,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    gap: 4,
    paddingStart: 16,
    paddingEnd: 12,
  },
  withBack: { gap: 0, paddingStart: 4 },
  signIn: { marginEnd: -4 },
  title: {
    flex: 1,
    minWidth: 150,
    color: 'white',
    fontFamily: '$fontBoldNew',
    fontSize: '$18n',
    lineHeight: 30,
  },
  target: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  figure: { padding: 8, borderRadius: 19, backgroundColor: 'rgba(255, 255, 255, 0.22)' },
  figureIcon: { width: 22, height: 22 },
});
