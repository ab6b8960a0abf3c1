import { View } from 'react-native';

import { navigate } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { look, ToolPage } from '../ToolPage';

export function QVCalorieIntake() {
  return (
    <ToolPage
      actions={<QVButton label={t('starts_in')} onPress={() => navigate('QVCalorieIntakeQuestions')} />}
    >
      <View style={styles.backdrop}>
        <QVImage source="calorieIntake" style={styles.picture} />
      </View>
      <Text accessibilityRole="header" style={[look.heading, look.centred]}>
        {t('calorieIntakeTitle')}
      </Text>
      <Text style={[look.text, look.centred]}>{t('calorieIntakeSubTitle')}</Text>
    </ToolPage>
  );
}

const styles = createStyles({
  backdrop: {
    height: 255,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    backgroundColor: '$componentBackground',
  },
  picture: { width: 200, height: 200 },
});
