import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { View } from 'react-native';

import { QVFormContainer, type QVFormContainerHandle } from '#/account/QVFormContainer';
import { getMemberInfo } from '#/core/endpoints';
import type { ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import type { Member, PhrPerson, PhrRelationType } from '#/core/store/types';
import { createStyles, themeValue } from '#/core/styles';
import { t } from '#/core/translate';
import { navigationItem } from '#/ui/headerButtons';
import { LoadFailed } from '#/ui/LoadFailed';
import { QVActionSheet } from '#/ui/QVActionSheet';
import { QVAlert } from '#/ui/QVAlert';
import { QVButton } from '#/ui/QVButton';
import { QVImage } from '#/ui/QVImage';
import { QVLoader } from '#/ui/QVLoader';
import { QVPlaceholder } from '#/ui/QVPlaceholder';
import { showAllResponseMessage } from '#/ui/responses';
import { Text } from '#/ui/Text';
import { PhrRecordEngines } from './PhrRecordEngines';
import { personHeader } from './personHeader';
import { isUnanswered, phrRecordRows, phrRowId } from './phrRecordRows';
import { QVPhrQuestionPopUp } from './QVPhrQuestionPopUp';
import { RecordRow, recordName } from './RecordRow';
import type { PhrId, PhrListParams, PhrRecord } from './types';
import { useCurrentPhr } from './updateTheCurrentPhr';

/** A person's records of one kind, the newest first. */
export function QVPHRList({ navigation, route }: ScreenProps<PhrListParams>) {
  const kind = route.params;
  const { key, phr, phrId, isMe, reloadData } = kind;
  const { person, isReading, isStale } = useCurrentPhr(phrId);
  const known = useAppSelector((state) => state.loggedUser?.phrRelationTypes);
  const [loaded, setLoaded] = useState<PhrRelationType[]>();
  const [deleted, setDeleted] = useState<PhrId[]>([]);
  const form = useRef<QVFormContainerHandle>(null);
  const wasAsked = useRef(false);
  const relationTypes = loaded ?? known;

  const add = () => navigation.navigate('QVPHRAddEdit', { ...kind, relationTypes });
  const openEditor = useEffectEvent(add);
  useLayoutEffect(() => {
    navigation.setOptions({
      ...personHeader(t(`phr_${key}`), phr?.name),
      headerRight: () =>
        navigationItem({ icon: 'ic_plus', size: 22, label: t('add'), callBack: () => openEditor() }),
    });
  }, [navigation, key, phr]);

  useEffect(() => {
    getMemberInfo<Member>({ expand: 'phrRelationTypes' }).then((response) => {
      if (response?.code === 200) setLoaded(response.data?.phrRelationTypes ?? []);
    });
  }, []);

  const askOnce = useEffectEvent((about: PhrPerson) => {
    if (wasAsked.current) return;
    wasAsked.current = true;
    // Over another screen nobody would know what the question is about.
    if (!isUnanswered(about, kind) || !navigation.isFocused()) return;
    QVActionSheet.show({
      disableScroll: true,
      customView: (
        <QVPhrQuestionPopUp
          phrType={kind.api_key}
          phrApi={kind.api_key2}
          phrId={about.phr_id ?? ''}
          phrName={about.name}
          gender={about.gender}
          isMe={isMe}
          relationTypes={relationTypes}
          params={kind}
          update={reloadData}
          navigation={navigation}
        />
      ),
    });
  });
  // While the person is read again, an answer given just before may still be missing.
  const answered = loaded && !isReading && !isStale ? person : undefined;
  useEffect(() => {
    if (answered) askOnce(answered);
  }, [answered]);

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

  if (!person) {
    return (
      <View style={styles.awaited}>
        {isStale ? <LoadFailed onRetry={() => reloadData?.()} /> : <QVPlaceholder />}
      </View>
    );
  }

  const rows = phrRecordRows(person, kind).filter((row) => !deleted.includes(phrRowId(row, kind) ?? ''));
  const relationOf = ({ phr_relation_type_id: id }: PhrRecord) =>
    id ? relationTypes?.find((type) => String(type.phr_relation_type_id) === String(id))?.name : undefined;

  return (
    <View style={styles.screen}>
      <QVFormContainer ref={form} containerType="auto-detect">
        {rows.length === 0 ? (
          <EmptyList kind={kind} onAdd={add} />
        ) : (
          <View style={styles.rows}>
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

function EmptyList({ kind: { icon, api_key }, onAdd }: { kind: PhrListParams; onAdd: () => void }) {
  return (
    <View style={styles.empty}>
      <View style={styles.circle}>
        <QVImage source={icon} tintColor={themeValue('$primaryColor')} style={styles.icon} />
      </View>
      <Text accessibilityRole="header" style={styles.emptyTitle}>
        {t(`phr_empty_${api_key}_title`)}
      </Text>
      <Text style={styles.emptyText}>{t(`phr_empty_${api_key}_sub_title`)}</Text>
      <QVButton label={t('add')} onPress={onAdd} containerStyle={styles.add} />
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1 },
  awaited: { flex: 1, padding: 16, backgroundColor: 'white' },
  rows: { gap: 12, paddingTop: 16, paddingBottom: 24 },
  empty: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: 16 },
  circle: {
    width: 96,
    height: 96,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 48,
    backgroundColor: '$tagBackground',
  },
  icon: { width: 48, height: 48 },
  emptyTitle: {
    marginTop: 16,
    fontFamily: '$fontBoldNew',
    fontSize: '$16n',
    lineHeight: 28,
    textAlign: 'center',
  },
  emptyText: { marginTop: 8, color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  add: { alignSelf: 'stretch', marginTop: 24 },
});
