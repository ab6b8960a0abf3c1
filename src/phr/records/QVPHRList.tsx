/*
 * Shows one person's records of a single kind, with ways to add and delete them. The person read
 * by useCurrentPhr is turned into rows by phrRecordRows, rows that useRemoval no longer counts as
 * left are dropped, and ReplyView draws the outcome. A person who is freshly read is also handed
 * to usePhrQuestion, which can open the same editor as the add buttons.
 */
import { useLayoutEffect } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { PhrRecord } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { PhrRecordEngines } from '#/phr/shared/PhrRecordEngines';
import { rowIdOf } from '#/phr/shared/recordLists';
import { useCurrentPhr } from '#/phr/shared/updateTheCurrentPhr';
import { useRemoval } from '#/phr/shared/useRemoval';
import { NoPerson } from '#/phr/shared/views/NoPerson';
import { personHeader } from '#/phr/shared/views/personHeader';
import type { PhrListParams } from '#/phr/types';
import { forgetWeight } from '#/programmes/shared/weight';
import { navigationItem } from '#/ui/buttons/headerButtons';
import { QVFormContainer } from '#/ui/fields/QVFormContainer';
import type { Reading } from '#/ui/hooks/useReply';
import { EmptySection } from '#/ui/status/EmptySection';
import { QVPlaceholder } from '#/ui/status/QVPlaceholder';
import { ReplyView } from '#/ui/status/ReplyView';
import { phrRecordRows } from './phrRecordRows';
import { RecordRow } from './RecordRow';
import { usePhrQuestion } from './usePhrQuestion';

/** A person's records of one kind, the newest first. */
export function QVPHRList(props: ScreenProps<PhrListParams>) {
  // The hooks of RecordList need an id, so the choice is made here, before any of them runs.
  return props.route.params.phrId ? <RecordList {...props} /> : <NoPerson {...props} />;
}

function RecordList({ navigation, route }: ScreenProps<PhrListParams>) {
  // The route params describe the kind and name the person at once, so the whole object goes on to
  // the editor and phrId travels with it.
  const kind = route.params;
  const { phrId } = kind;
  const { bottom } = useSafeAreaInsets();
  const current = useCurrentPhr(phrId);
  const { data: person, isLoading, isOld, failure } = current;
  const relationTypes = useAppSelector((state) => state.loggedUser?.phrRelationTypes);
  const { isLeft, askToRemove, isRemoving } = useRemoval(kind.api_key2);

  // A layout effect sets the header before the screen is painted, so the title and the add button
  // do not appear a frame late.
  useLayoutEffect(() => {
    navigation.setOptions({
      ...personHeader(t(`phr_${kind.key}`), kind.phr?.name),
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
  usePhrQuestion(kind, !isLoading && !isOld && !failure ? person : undefined, {
    isFocused: navigation.isFocused,
    openEditor: add,
  });

  // Only the data is replaced; loading, age and failure stay those of the person's reading. A
  // person not yet read stays undefined and does not become an empty list, which would mean that
  // there are no records.
  const records: Reading<PhrRecord[]> = {
    ...current,
    data: person && phrRecordRows(person, kind).filter(isLeft),
  };

  // The ids are compared as text, so 5 and "5" match. A record without an id, or with one that the
  // member's relation types lack, gives undefined, and its row then has no relation line.
  const relationOf = ({ phr_relation_type_id: id }: PhrRecord) =>
    id ? relationTypes?.find((type) => String(type.phr_relation_type_id) === String(id))?.name : undefined;

  // Each lab row holds a single result, so the first of phrLabResults is the very one being
  // deleted, and its weight is forgotten with it. A row without an id falls back on its index as
  // key.
  return (
    <ReplyView
      reply={records}
      placeholder={<QVPlaceholder />}
      empty={
        <EmptySection
          icon={kind.icon}
          title={t(`phr_empty_${kind.api_key}_title`)}
          text={t(`phr_empty_${kind.api_key}_sub_title`)}
          action={{ label: t('add'), onPress: add }}
        />
      }
    >
      {(rows) => (
        <QVFormContainer containerType="auto-detect" loading={isRemoving}>
          <View style={[styles.rows, { paddingBottom: bottom + 24 }]}>
            {rows.map((row, index) => (
              <RecordRow
                key={rowIdOf(row, kind.api_key2) ?? `row ${index}`}
                record={row}
                info={PhrRecordEngines[kind.api_key].getInfo(row)}
                relation={relationOf(row)}
                onDelete={() => askToRemove(row, () => forgetWeight(phrId, row.phrLabResults?.[0]))}
              />
            ))}
          </View>
        </QVFormContainer>
      )}
    </ReplyView>
  );
}

const styles = createStyles({
  rows: { gap: 12, paddingTop: 16 },
});
