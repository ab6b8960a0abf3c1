/*
 * Works out for whom the programme can be opened and lets the user pick one of them. candidatesOf
 * gives each person a standing and puts the own person first, and askWhose shows such a list as
 * radio rows in the action sheet and hands the picked row to onChoose.
 */
import { View } from 'react-native';

import type { PhrId, PhrPerson } from '#/core/records/health';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { TickRow } from '#/ui/choices/TickRow';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { isEnrolled } from '../parts/membership';
import { enrolmentOf } from '../shared/enrolments';

export type Candidate = { phrId: PhrId; name: string; standing: 'enrolled' | 'halfWay' | 'outside' };

/** The person of `ownId`, then every other who is in the programme or has begun its questionnaire. */
export function candidatesOf(ownId: PhrId, persons: PhrPerson[]): [Candidate, ...Candidate[]] {
  // The default stands in for an own person who is not among persons, so the first candidate
  // exists in any case.
  const standingOf = (person: PhrPerson = {}) => {
    // Checked first, so somebody enrolled who also has a questionnaire begun counts as enrolled.
    if (isEnrolled(person, Constants.DIABETES_CATEGORY_ID())) return 'enrolled';
    return enrolmentOf(person.phr_id) ? 'halfWay' : 'outside';
  };

  // Number on both sides lets an id of '3' match 3.
  const own = persons.find(({ phr_id }) => Number(phr_id) === Number(ownId));
  const relatives = persons.flatMap((person): Candidate[] => {
    const { phr_id: phrId, name = '' } = person;
    const standing = standingOf(person);
    return person === own || !phrId || standing === 'outside' ? [] : [{ phrId, name, standing }];
  });
  return [{ phrId: ownId, name: t('phr_me'), standing: standingOf(own) }, ...relatives];
}

export function askWhose(candidates: Candidate[], onChoose: (chosen: Candidate) => void): void {
  const title = t('pre_question_select_patient_question_cdm');
  const choose = (candidate: Candidate) => {
    // A second tap can land while the sheet is leaving.
    if (!QVActionSheet.isShowing()) return;
    // Hidden before onChoose runs, so that the check above can turn a second tap away.
    QVActionSheet.hide();
    onChoose(candidate);
  };
  const customView = (
    <View accessibilityRole="radiogroup" accessibilityLabel={title} style={styles.rows}>
      {candidates.map((candidate) => (
        <TickRow
          key={candidate.phrId}
          isRound
          isCdm
          isTicked={false}
          label={candidate.name}
          onPress={() => choose(candidate)}
        />
      ))}
    </View>
  );
  QVActionSheet.show({ title, customView });
}

const styles = createStyles({ rows: { paddingHorizontal: 20, paddingBottom: 8 } });
