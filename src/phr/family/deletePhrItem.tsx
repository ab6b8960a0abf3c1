import { useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';
import type { PhrPerson } from '#/core/records/health';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { updatePhrs } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { getUpdateThePhrList } from '#/phr/shared/getUpdateThePhrList';
import { PersonPicture } from '#/phr/shared/PersonPicture';
import { leaveDeletedChild } from '#/phr/shared/switchToPhr';
import { quietly } from '#/platform/quietly';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import type { QVLoaderHandle } from '#/ui/status/QVLoader';
import { Text } from '#/ui/text/Text';
import { deletePerson } from './deletePerson';

const nothing = () => {};

/**
 * Asks whether to delete a person with all their records, and does so. `onEnd` runs once in every outcome: deleted,
 * refused by the server, cancelled, or the question tapped away.
 */
export function deletePhrItem(
  person: PhrPerson,
  loader?: QVLoaderHandle | null,
  onDone: () => void = nothing,
  updateList = true,
  onRefuse: () => void = nothing,
  onEnd: () => void = nothing,
): void {
  QVActionSheet.show({
    customView: (
      <QVDeletePhrPopUp
        phrData={person}
        loaderRef={loader}
        updateList={updateList}
        onDone={onDone}
        onRefuse={onRefuse}
        onEnd={onEnd}
      />
    ),
  });
}

type Props = {
  phrData: PhrPerson;
  loaderRef?: QVLoaderHandle | null;
  updateList: boolean;
  onDone: () => void;
  onRefuse: () => void;
  onEnd: () => void;
};

export function QVDeletePhrPopUp({ phrData, loaderRef, updateList, onDone, onRefuse, onEnd }: Props) {
  const isDeleting = useRef(false);

  const leave = useEffectEvent(() => {
    if (!isDeleting.current) onEnd();
  });
  useEffect(() => () => leave(), []);

  const remove = async () => {
    isDeleting.current = true;
    QVActionSheet.hide();
    loaderRef?.show();
    const response = await deletePerson(phrData);
    if (response.code === 204) {
      if (updateList) {
        forget(phrData);
        getUpdateThePhrList();
      }
      quietly(() => Constants.store && leaveDeletedChild(phrData, Constants.store.dispatch));
      quietly(onDone);
    } else {
      showAllResponseMessage(response);
    }
    loaderRef?.hide();
    onEnd();
  };

  return (
    <View style={styles.panel}>
      <Text accessibilityRole="header" style={styles.title}>
        {t('deletePhrTitle')}
      </Text>
      <View style={styles.person}>
        <PersonPicture person={phrData} size={56} />
        <Text style={styles.question}>
          {`${t('deletePhrQues1')} `}
          <Text style={styles.name}>{phrData.name}</Text>
          {` ${t('deletePhrQues2')}`}
        </Text>
      </View>
      <QVButton
        label={t('delete')}
        removeShadow
        onPress={remove}
        containerStyle={{ backgroundColor: themeValue('$red4') }}
      />
      <QVButton
        secondary
        label={t('cancel')}
        onPress={() => {
          QVActionSheet.hide();
          onRefuse();
        }}
      />
    </View>
  );
}

/** Takes the person off the member's list at once: reading it again can fail. */
function forget({ phr_id }: PhrPerson): void {
  const persons = currentMember()?.phrs;
  if (persons) Constants.store?.dispatch(updatePhrs(persons.filter((person) => person.phr_id !== phr_id)));
}

const styles = createStyles({
  panel: { gap: 12, paddingHorizontal: 20, paddingBottom: 20 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  person: { flexDirection: 'row', alignItems: 'center', gap: 12, marginBottom: 12 },
  question: { flex: 1, color: '$gray2', fontSize: '$14n', lineHeight: 26 },
  name: { color: '$gray1', fontFamily: '$fontBoldNew' },
});
