import { View } from 'react-native';

import { pregnancyValue } from '#/core/settings/edition';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { useSupportedCountry } from '#/ui/hooks/useSupportedCountry';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

type Props = { hadPlan: boolean; onSubscribe: () => void };

/** In the place of the plan, for a member who has none. */
export function Invitation({ hadPlan, onSubscribe }: Props) {
  const hasAccess = useAppSelector((state) => state.loggedUser?.canAccessService);
  const isSupported = useSupportedCountry();

  return (
    <View style={styles.box}>
      <QVImage source={pregnancyValue('ic_preg_cash_on', 'ic_cash_on_delivery_new')} style={styles.picture} />
      <Text accessibilityRole="header" style={styles.title}>
        {t('notSubscribedAdOnTitle')}
      </Text>
      <Text style={styles.text}>{t('notSubscribedAdOnDescription')}</Text>
      <View style={styles.footer}>
        {isSupported !== undefined &&
          (isSupported || hasAccess ? (
            <QVButton label={t(hadPlan ? 'subuscribeAgain' : 'subscribeNow')} onPress={onSubscribe} />
          ) : (
            <QVButton label={t('comingSoon')} disabled />
          ))}
      </View>
    </View>
  );
}

const styles = createStyles({
  box: { gap: 8, padding: 20, borderRadius: 16, borderWidth: 1, borderColor: '$gray6' },
  picture: { width: 96, height: 96, alignSelf: 'center' },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28, textAlign: 'center' },
  text: { color: '$gray2', fontSize: '$13n', lineHeight: 24, textAlign: 'center' },
  footer: { minHeight: 52, marginTop: 8 },
});
