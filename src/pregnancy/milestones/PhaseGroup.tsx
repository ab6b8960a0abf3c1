/*
 * Draws one phase of the milestone list as a framed group with a title and a line for each
 * milestone. The phase and the child's age together decide whether the lines are checkboxes or
 * plain marks. It keeps no state: the caller supplies what has been reached and what a tick does.
 */
import { View } from 'react-native';

import type { DevelopmentStage } from '#/core/records/children';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVCheckBox } from '#/ui/choices/QVCheckBox';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { checkAge, checkDays } from './phases';

type Props = {
  /**
   * The phase's age in days, the same number as in the `phases` table. A number that the table
   * lacks gets the title of the last phase and never counts as current.
   */
  phase: number;
  stages: DevelopmentStage[];
  /** The child's, in days. */
  age: number;
  isReached: (stage: DevelopmentStage) => boolean;
  /** Absent while it is not known whose milestones these are. */
  onToggle?: (stage: DevelopmentStage) => void;
};

/** The milestones of one age. Only those of the child's current phase can be ticked. */
export function PhaseGroup({ phase, stages, age, isReached, onToggle }: Props) {
  // Phase 60 is current from day 15 to day 65, and on day 66 the turn passes to 120. From day 2196
  // no phase is current, so no group offers checkboxes.
  const isCurrent = checkDays(phase, age);
  // The title takes the accent colour just on the day that equals the phase, while the frame is
  // marked for the whole span: at 63 days phase 60 has the frame but not the coloured title. In
  // plain rows a mark also needs `phase <= age`, so a later phase shows empty boxes even where a
  // record exists.
  return (
    <View testID={`phase_${phase}`} style={[styles.group, isCurrent && styles.current]}>
      <Text accessibilityRole="header" style={[styles.title, age === phase && styles.today]}>
        {`${t('ageChecker')}: ${t(checkAge(phase))}`}
      </Text>
      {stages.map((stage) =>
        isCurrent && onToggle ? (
          <QVCheckBox
            key={stage.id}
            testID={`milestone_${stage.id}`}
            label={stage.question}
            checked={isReached(stage)}
            valueChanged={() => onToggle(stage)}
            labelStyle={styles.question}
          />
        ) : (
          <View key={stage.id} style={styles.row}>
            <Mark isReached={phase <= age && isReached(stage)} />
            <Text style={[styles.question, styles.fixedQuestion]}>{stage.question}</Text>
          </View>
        ),
      )}
    </View>
  );
}

function Mark({ isReached }: { isReached: boolean }) {
  // The empty box is 20 wide with a margin of 2 on both sides, which makes 24 like the icon, so
  // the questions line up whether reached or not. Only the icon has a spoken label.
  if (!isReached) return <View style={styles.emptyBox} />;
  return (
    <QVImage
      source="ic_notChecked"
      tintColor={themeValue('$primaryColor')}
      style={{ size: 24 }}
      extraProps={{ accessible: true, accessibilityRole: 'image', accessibilityLabel: t('yes') }}
    />
  );
}

const styles = createStyles({
  group: {
    marginHorizontal: 16,
    padding: 14,
    paddingBottom: 8,
    borderWidth: 1,
    borderColor: '$gray5',
    borderRadius: 16,
    backgroundColor: '$gray8',
  },
  current: { borderColor: '$primaryColor', backgroundColor: '$lightPink' },
  title: { marginBottom: 4, fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  today: { color: '$primaryColor' },
  row: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 10, paddingVertical: 4 },
  question: { fontFamily: '$fontRegularNew', fontSize: '$14n', lineHeight: 26 },
  fixedQuestion: { flex: 1, color: '$gray2' },
  emptyBox: { width: 20, height: 20, margin: 2, borderWidth: 1, borderColor: '$gray5', borderRadius: 5 },
});
