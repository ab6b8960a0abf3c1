import { useState } from 'react';
import { View } from 'react-native';

import { events } from '#/core/events';
import type { PhrId } from '#/core/records/health';
import type { ConditionTag } from '#/core/records/trackers';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { dayOf } from '#/core/time/days';
import { ProgrammeButton } from '#/programmes/parts/ProgrammeButton';
import { useBlueBar } from '#/programmes/parts/useBlueBar';
import { QVTextField } from '#/ui/fields/QVTextField';
import { StepFrame } from '#/ui/frame/StepFrame';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { look } from '../look';

const LONGEST_CHART_DAYS = 7;

/** Whose readings of which tracker. */
export type FilterSubject = { phrId: PhrId; qvo_lab_id: number; tags: ConditionTag[] };

type Params = FilterSubject & {
  /** The choice goes back to the chart, in place of a list of results. */
  callbackState?: boolean;
};

/** Asks for a period and a condition. Nothing has to be chosen. */
export function QVFilter({ navigation, route }: ScreenProps<Params>) {
  const { phrId, qvo_lab_id, tags, callbackState } = route.params;
  const [today] = useState(() => new Date());
  const [from, setFrom] = useState<string>();
  const [to, setTo] = useState<string>();
  const [tagName, setTagName] = useState<string>();
  useBlueBar(navigation, t('cdmFilter'));

  const apply = () => {
    const choice = { from, to, tag_id: tags.find((tag) => tag.tag_name === tagName)?.tag_id };
    if (!callbackState) return navigation.navigate('QVFilterResult', { phrId, qvo_lab_id, ...choice });
    if (from && to && !fitsChart(from, to)) {
      return showAllResponseMessage({ msg: t('trucker_chart_filter_error_msg') });
    }
    events.emit('onPeriodChange', { ...choice, filtration: true });
    navigation.goBack();
  };

  const dateField = {
    type: 'date',
    isCdm: true,
    maxDate: today,
    style: look.grow,
  } as const;
  return (
    <View style={[look.page, styles.page]}>
      <StepFrame actions={<ProgrammeButton label={t('continue')} onPress={apply} />}>
        <View style={styles.dates}>
          <QVTextField {...dateField} testID="filter_from" placeholder={t('from')} onChangeText={setFrom} />
          <QVTextField {...dateField} testID="filter_to" placeholder={t('toHour')} onChangeText={setTo} />
        </View>
        {tags.length > 0 && (
          <QVTextField
            type="list"
            testID="filter_tag"
            placeholder={t('chooseCaseLab')}
            list={tags.map((tag) => tag.tag_name)}
            onChangeText={setTagName}
          />
        )}
      </StepFrame>
    </View>
  );
}

function fitsChart(from: string, to: string): boolean {
  const days = dayOf(to).diff(dayOf(from), 'day');
  return days >= 0 && days <= LONGEST_CHART_DAYS;
}

const styles = createStyles({
  page: { paddingHorizontal: 20 },
  dates: { flexDirection: 'row', gap: 12, marginTop: 24 },
});
