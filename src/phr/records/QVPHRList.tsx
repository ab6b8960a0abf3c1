import { type ReactNode, useLayoutEffect, useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { PhrPerson, PhrRecord } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { addTold } from '#/phr/shared/changePerson';
import { NoPerson } from '#/phr/shared/NoPerson';
import { PhrRecordEngines } from '#/phr/shared/PhrRecordEngines';
import { personHeader } from '#/phr/shared/personHeader';
import {
  isListed,
  type RecordList as ListName,
  labelOf,
  type NewRecord,
  rowIdOf,
  titleOf,
} from '#/phr/shared/recordLists';
import { personName, shortName } from '#/phr/shared/shortName';
import { useCurrentPhr } from '#/phr/shared/updateTheCurrentPhr';
import { useRemoval } from '#/phr/shared/useRemoval';
import type { PhrListParams } from '#/phr/types';
import { forgetReading } from '#/programmes/shared/weight';
import { listLabels } from '#/questionnaires/shared/commonEntries';
import { unlisted, withMedicinesNow } from '#/reminders/shared/medicinesNow';
import { askWhichGoes } from '#/reminders/shared/stopMedicine';
import { AddRow } from '#/ui/buttons/AddRow';
import { navigationItem } from '#/ui/buttons/headerButtons';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVFormContainer } from '#/ui/fields/QVFormContainer';
import { useAction } from '#/ui/hooks/useAction';
import { QVImage } from '#/ui/icons/QVImage';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { showToast } from '#/ui/overlays/toast';
import { EmptySection } from '#/ui/status/EmptySection';
import { QVPlaceholder } from '#/ui/status/QVPlaceholder';
import { ReplyView } from '#/ui/status/ReplyView';
import { Text } from '#/ui/text/Text';
import { meaningOf, phrRecordRows, rowsByTest } from './phrRecordRows';
import { RecordRow, recordTitle } from './RecordRow';
import { usePhrQuestion } from './usePhrQuestion';

/** A person's records of one kind, the newest first. */
export function QVPHRList(props: ScreenProps<PhrListParams>) {
  return props.route.params.phrId ? <RecordList {...props} /> : <NoPerson {...props} />;
}

function RecordList({ navigation, route }: ScreenProps<PhrListParams>) {
  const kind = route.params;
  const { phrId } = kind;
  const { bottom } = useSafeAreaInsets();
  const current = useCurrentPhr(phrId, (reading) =>
    ['drug', 'allergy', 'disease'].includes(kind.api_key2) ? withMedicinesNow(phrId, reading) : reading,
  );
  const { data: person, isLoading, isOld, failure, readAt } = current;
  const relationTypes = useAppSelector((state) => state.loggedUser?.phrRelationTypes);
  const { isLeft, removed, remove, askToRemove, isRemoving } = useRemoval(kind.api_key2, phrId);

  useLayoutEffect(() => {
    navigation.setOptions({
      ...personHeader(t(`phr_${kind.key}`), personName(kind.phr)),
      headerRight: () =>
        navigationItem({
          icon: 'ic_plus',
          size: 22,
          label: t('add'),
          callBack: () => navigation.navigate('QVPHRAddEdit', kind),
        }),
    });
  }, [navigation, kind]);

  const add = () => navigation.navigate('QVPHRAddEdit', kind);
  // While the person is read again, an answer given just before may still be missing.
  usePhrQuestion(kind, !isLoading && !isOld && !failure && !readAt ? person : undefined, {
    isFocused: navigation.isFocused,
    openEditor: add,
  });

  const rows = person && phrRecordRows(person, kind).filter(isLeft);
  // Who sees there what they have just deleted takes it for still recorded.
  const missing = (person ? unlisted(person, kind.api_key2) : []).filter(
    (one) => !isListed(removed, kind.api_key2, one),
  );
  const [record, isRecording] = useAction(async (one: NewRecord) => {
    const former = kind.api_key2 === 'drug' && (await askWhichGoes(person?.phrDrugs, one));
    if (former === undefined) return;
    const response = await addTold(phrId, { [kind.api_key2]: [one] });
    if (response.code !== 200) return showAllResponseMessage(response);
    showToast(t('phrSuccessAlert'), { body: one.title });
    if (former) remove(former, titleOf(former, 'drug'), undefined, one);
  });

  const relationOf = ({ phr_relation_type_id: id }: PhrRecord) => {
    const type = id && relationTypes?.find((one) => String(one.phr_relation_type_id) === String(id));
    return type ? t('relativeOf', type.name, shortName(kind.phr) ?? '') : undefined;
  };

  const rowKey = (row: PhrRecord = {}) => rowIdOf(row, kind.api_key2) ?? JSON.stringify(row);
  const draw = (row: PhrRecord) => {
    const shown = {
      record: row,
      info: PhrRecordEngines[kind.api_key].getInfo(row),
      relation: relationOf(row),
      meaning: meaningOf(phrId, row),
    };
    return (
      <RecordRow
        key={rowKey(row)}
        {...shown}
        onDelete={() =>
          askToRemove(row, recordTitle(shown), () => forgetReading(phrId, row.phrLabResults?.[0]))
        }
      />
    );
  };

  return (
    <ReplyView
      reply={{ ...current, data: rows && [...rows, ...missing] }}
      placeholder={<QVPlaceholder />}
      empty={
        <EmptySection
          icon={kind.icon}
          title={t(noneAnswered(kind.api_key2, person) ?? `phr_empty_${kind.api_key}_title`)}
          text={t(`phr_empty_${kind.api_key}_sub_title`)}
          action={{ label: t('add'), onPress: add }}
        />
      }
    >
      {() => (
        <QVFormContainer containerType="auto-detect" loading={isRemoving || isRecording}>
          <View style={[styles.rows, { paddingBottom: bottom + 24 }]}>
            {rowsByTest(rows ?? []).map((test) => (
              <NewestOf key={rowKey(test.at(-1))} rows={test.map(draw)} />
            ))}
            {missing.length > 0 && (
              <Text accessibilityRole="header" style={styles.missing}>
                {t('notInRecord')}
              </Text>
            )}
            {missing.map((one) => (
              <AddRow key={one.title} label={labelOf(one)} onPress={() => record(one)} />
            ))}
          </View>
        </QVFormContainer>
      )}
    </ReplyView>
  );
}

/**
 * A "no" is what doctors read, and nobody is asked again. Who has pressed it to close the question must find it here. Of
 * medicines there may be alarms that know better.
 */
function noneAnswered(list: ListName, person: PhrPerson = {}) {
  const isDenied = (list === 'disease' || list === 'allergy') && person[`having_${list}`] === 'no';
  return isDenied ? listLabels[list].none : undefined;
}

/** The first of some rows. A button shows the others. */
function NewestOf({ rows: [newest, ...earlier] }: { rows: ReactNode[] }) {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      {newest}
      {earlier.length > 0 && (
        <Pressable aria-expanded={isOpen} onPress={() => setIsOpen(!isOpen)} style={styles.earlier}>
          <Text style={styles.earlierText}>{`${t('prevTrackers')} (${earlier.length})`}</Text>
          <QVImage
            source={isOpen ? 'up' : 'down'}
            tintColor={themeValue('$primaryColor')}
            style={{ size: 16 }}
          />
        </Pressable>
      )}
      {isOpen && earlier}
    </>
  );
}

const styles = createStyles({
  rows: { gap: 12, paddingTop: 16 },
  earlier: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginTop: -8,
    paddingStart: 16,
  },
  missing: { marginTop: 8, color: '$gray2', fontSize: '$13n', lineHeight: 24 },
  earlierText: { color: '$primaryColor', fontFamily: '$fontBoldNew', fontSize: '$13n' },
});
