import { useLayoutEffect } from 'react';
import { View } from 'react-native';

import { showConsultationMediums } from '#/consultation/shared/showConsultationMediums';
import { trackEvent } from '#/core/analytics';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { useIsExpecting } from '#/pregnancy/shared/usePregnancy';
import { navigationBack } from '#/ui/buttons/headerButtons';
import { QVButton } from '#/ui/buttons/QVButton';
import { useGrown } from '#/ui/hooks/useGrown';
import { leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { CalculateAgain, look, ToolPage } from '../ToolPage';
import { type CalorieAnswers, type CalorieRow, calorieRows } from './calories';

/** It has taken the questionnaire's place, so the screen below it is the calculator's first. */
export function QVCalorieIntakeResult({ navigation, route }: ScreenProps<{ result: CalorieAnswers }>) {
  useLayoutEffect(() => {
    navigation.setOptions({ headerLeft: () => navigationBack(() => navigation.pop(2)) });
  }, [navigation]);

  const isExpecting = useIsExpecting();

  const consult = () => {
    trackEvent('Consultation Lead', { source: 'calorie calculator' });
    showConsultationMediums();
  };

  return (
    <ToolPage>
      <View>
        <Text accessibilityRole="header" style={look.heading}>
          {t('result')}
        </Text>
        <Text style={look.text}>{t('calorieIntakeResultSubTitle')}</Text>
      </View>
      <View style={look.choices}>
        {calorieRows(route.params.result, isExpecting).map((row) => (
          <Goal key={row.title} {...row} />
        ))}
      </View>
      <View style={[look.card, look.accented]}>
        <Text style={[look.title, look.centred]}>{t('caloriIntakeCallDoctor')}</Text>
        <QVButton label={t('askConsultationButtonChat')} onPress={consult} />
      </View>
      <CalculateAgain icon="ic_restart" onPress={() => navigation.goBack()} />
    </ToolPage>
  );
}

function Goal({ title, lose, bmr, percentage }: CalorieRow) {
  const flexBasis = useGrown(82);
  return (
    <View testID="calorie_goal" accessible style={[look.card, look.row, styles.goal]}>
      <View style={[look.grow, { flexBasis }]}>
        <Text style={look.title}>{t(title)}</Text>
        {lose > 0 && <Text style={look.note}>{`${lose} ${t('kg_week')}`}</Text>}
      </View>
      <View style={styles.amount}>
        <View style={styles.figures}>
          <Text style={styles.calories}>{bmr}</Text>
          <Text style={styles.share}>{leftToRight(`${Math.round(percentage * 100)}%`)}</Text>
        </View>
        <Text style={look.note}>{t('calories_day')}</Text>
      </View>
    </View>
  );
}

const styles = createStyles({
  goal: { paddingVertical: 10 },
  amount: { minWidth: 110 },
  figures: { flexDirection: 'row', alignItems: 'baseline', gap: 6 },
  calories: { fontFamily: '$fontBoldNew', fontSize: '$24n', lineHeight: 32 },
  share: { color: '$primaryColor', fontFamily: '$fontBoldNew', fontSize: '$12n' },
});
