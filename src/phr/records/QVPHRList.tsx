import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getMemberInfo } from '#/core/endpoints';
import type { ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import type { Member, PhrRelationType } from '#/core/store/types';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { NoPerson } from '#/phr/shared/NoPerson';
import { personHeader } from '#/phr/shared/personHeader';
import { useCurrentPhr } from '#/phr/shared/updateTheCurrentPhr';
import type { PhrId, PhrListParams, PhrRecord } from '#/phr/types';
import { navigationItem } from '#/ui/buttons/headerButtons';
import { QVFormContainer, type QVFormContainerHandle } from '#/ui/fields/QVFormContainer';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { EmptySection } from '#/ui/status/EmptySection';
import { LoadFailed } from '#/ui/status/LoadFailed';
import { QVLoader } from '#/ui/status/QVLoader';
import { QVPlaceholder } from '#/ui/status/QVPlaceholder';
import { PhrRecordEngines } from './PhrRecordEngines';
import { phrRecordRows, phrRowId } from './phrRecordRows';
import { RecordRow, recordName } from './RecordRow';
import { usePhrQuestion } from './usePhrQuestion';

/** Keeps the last record free of the bar that offers to read again. */
const ROOM_FOR_RETRY = 80;

/** A person's records of one kind, the newest first. */
export function QVPHRList(props: ScreenProps<PhrListParams>) {
  return props.route.params.phrId ? <RecordList {...props} /> : <NoPerson {...props} />;
}

function RecordList({ navigation, route }: ScreenProps<PhrListParams>) {
  const kind = route.params;
  const { phrId, reloadData } = kind;
  const { bottom } = useSafeAreaInsets();
  const { person, isReading, isStale } = useCurrentPhr(phrId);
  const known = useAppSelector((state) => state.loggedUser?.phrRelationTypes);
  const [loaded, setLoaded] = useState<PhrRelationType[]>();
  const [deleted, setDeleted] = useState<PhrId[]>([]);
  const form = useRef<QVFormContainerHandle>(null);
  const relationTypes = loaded ?? known;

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

  useEffect(() => {
    getMemberInfo<Member>({ expand: 'phrRelationTypes' }).then((response) => {
      if (response?.code === 200) setLoaded(response.data?.phrRelationTypes ?? []);
    });
  }, []);

  const add = () => navigation.navigate('QVPHRAddEdit', kind);
  // While the person is read again, an answer given just before may still be missing.
  usePhrQuestion(kind, loaded && !isReading && !isStale ? person : undefined, {
    isFocused: navigation.isFocused,
    openEditor: add,
  });

  const remove = async (id: PhrId) => {
    form.current?.loader()?.show();
    const response = await kind.deleteRequest({ id });
    form.current?.loader()?.hide();
    if (response?.code !== 204) return showAllResponseMessage(response);
    setDeleted((ids) => [...ids, id]);
    reloadData?.();
  };

  const confirmRemoval = (row: PhrRecord, name: string) => {
    const id = phrRowId(row, kind);
    if (id === undefined) return;
    QVAlert.show({
      title: t('phrDeleteMessage'),
      body: name,
      buttons: [
        {
          label: t('yes'),
          action(close) {
            close();
            remove(id);
          },
        },
        { label: t('no'), secondary: true, action: (close) => close() },
      ],
    });
  };

  const rows = person
    ? phrRecordRows(person, kind).filter((row) => !deleted.includes(phrRowId(row, kind) ?? ''))
    : [];
  // "Nothing yet" is only said once it is certain: a record may have been added just before.
  if (!person || (rows.length === 0 && (isReading || isStale))) {
    return (
      <View style={[styles.awaited, isStale && styles.centred]}>
        {isStale ? <LoadFailed onRetry={() => reloadData?.()} /> : <QVPlaceholder />}
      </View>
    );
  }

  const relationOf = ({ phr_relation_type_id: id }: PhrRecord) =>
    id ? relationTypes?.find((type) => String(type.phr_relation_type_id) === String(id))?.name : undefined;

  return (
    <View style={styles.screen}>
      <QVFormContainer ref={form} containerType="auto-detect">
        {rows.length === 0 ? (
          <EmptySection
            icon={kind.icon}
            title={t(`phr_empty_${kind.api_key}_title`)}
            text={t(`phr_empty_${kind.api_key}_sub_title`)}
            action={{ label: t('add'), onPress: add }}
          />
        ) : (
          <View style={[styles.rows, { paddingBottom: bottom + (isStale ? ROOM_FOR_RETRY : 24) }]}>
            {rows.map((row, index) => {
              const info = PhrRecordEngines[kind.api_key].getInfo(row);
              return (
                <RecordRow
                  key={phrRowId(row, kind) ?? `row ${index}`}
                  record={row}
                  info={info}
                  relation={relationOf(row)}
                  onDelete={() => confirmRemoval(row, recordName(row, info))}
                />
              );
            })}
          </View>
        )}
      </QVFormContainer>
      <QVLoader visible={isStale} reloadMode onReload={reloadData} />
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1 },
  awaited: { flex: 1, padding: 16, backgroundColor: 'white' },
  centred: { justifyContent: 'center' },
  rows: { gap: 12, paddingTop: 16 },
});
