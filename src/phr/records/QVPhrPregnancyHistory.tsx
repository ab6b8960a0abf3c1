import { View } from 'react-native';

import { getPregnancyHistory } from '#/core/endpoints';
import type { Pregnancy } from '#/core/records/pregnancy';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { NoPerson } from '#/phr/shared/NoPerson';
import { usePerson } from '#/phr/shared/usePerson';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import type { PhrSectionParams } from '#/phr/types';
import { denyPregnancy } from '#/pregnancy/shared/denyPregnancy';
import { withItsChild } from '#/pregnancy/shared/isPregnant';
import { hasGoneOn, pregnancyLines } from '#/pregnancy/shared/pregnancyLines';
import { TextButton } from '#/ui/buttons/TextButton';
import { useReply } from '#/ui/hooks/useReply';
import { QVImage } from '#/ui/icons/QVImage';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { EmptySection } from '#/ui/status/EmptySection';
import { QVPlaceholder } from '#/ui/status/QVPlaceholder';
import { ReplyView } from '#/ui/status/ReplyView';
import { Text } from '#/ui/text/Text';

/** The pregnancies of one person. */
export function QVPhrPregnancyHistory(props: ScreenProps<PhrSectionParams>) {
  return props.route.params.phrId ? <History {...props} /> : <NoPerson {...props} />;
}

function History({ navigation, route }: ScreenProps<PhrSectionParams>) {
  const { phrId } = route.params;
  const person = usePerson(phrId);
  usePersonTitle(navigation, t('phr_pregnancy_history'), phrId);
  const reply = useReply(() => getPregnancyHistory({ phr_id: phrId, 'per-page': 50 }), phrId);
  return (
    <ReplyView
      reply={reply}
      placeholder={<QVPlaceholder />}
      empty={
        <EmptySection
          icon="ic_new_pregnant"
          title={t('phr_empty_pregnancy_history_title')}
          text={t('phr_empty_pregnancy_history_sub_title')}
        />
      }
    >
      {(pregnancies) => (
        <QVPaginatedList
          staticMode
          data={pregnancies}
          renderItem={({ item }) => (
            <PregnancyRow
              pregnancy={withItsChild(item, person)}
              wentOn={hasGoneOn(item, pregnancies)}
              onEnd={() => denyPregnancy(person)}
            />
          )}
          ItemSeparatorComponent={Line}
          style={styles.list}
        />
      )}
    </ReplyView>
  );
}

type RowProps = { pregnancy: Pregnancy; wentOn: boolean; onEnd: () => void };

function PregnancyRow({ pregnancy, wentOn, onEnd }: RowProps) {
  const [state, ...details] = pregnancyLines(pregnancy);
  if (wentOn) details.push(t('samePregnancyWentOn'));
  return (
    <View style={styles.row}>
      <View style={styles.tile}>
        <QVImage source="ic_new_pregnant" tintColor={themeValue('$primaryColor')} style={styles.icon} />
      </View>
      <View style={styles.texts}>
        <Text style={styles.state}>{state}</Text>
        {details.map((line) => (
          <Text key={line} style={styles.detail}>
            {line}
          </Text>
        ))}
        {pregnancy.status === 'active' && (
          <TextButton label={t('Pregnancy_over')} onPress={onEnd} style={styles.end} />
        )}
      </View>
    </View>
  );
}

function Line() {
  return <View style={styles.line} />;
}

const styles = createStyles({
  list: { backgroundColor: 'white' },
  row: { flexDirection: 'row', gap: 12, paddingHorizontal: 20, paddingVertical: 16 },
  tile: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: '$tagBackground',
  },
  icon: { width: 22, height: 22 },
  texts: { flex: 1 },
  state: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 28, marginBottom: 4 },
  detail: { color: '$gray2', fontSize: '$13n', lineHeight: 26 },
  end: { alignSelf: 'flex-start', paddingHorizontal: 0 },
  line: { height: 1, marginHorizontal: 20, backgroundColor: '$gray6' },
});
