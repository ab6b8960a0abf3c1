import { useRef, useState } from 'react';
import { View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVPaginatedList, type QVPaginatedListHandle } from '#/ui/lists/QVPaginatedList';
import { QVNoResult } from '#/ui/status/QVNoResult';
import { QVImage } from '../icons/QVImage';
import { Text } from '../text/Text';
import { Specimen } from './Specimen';

type Row = { id: number; title: string };

const PAGE = 20;
const ANSWER_MS = 600;
const rowsFrom = (start: number, count: number): Row[] =>
  Array.from({ length: count }, (_, place) => ({
    id: start + place,
    title: `${t('question')} ${start + place}`,
  }));
const answer = (data: unknown, code = 200) =>
  new Promise<{ code: number; data: unknown }>((resolve) => {
    setTimeout(() => resolve({ code, data }), ANSWER_MS);
  });

export function QVPaginatedListSection() {
  const list = useRef<QVPaginatedListHandle<Row>>(null);
  const [requests, setRequests] = useState(0);
  const failOnce = () => {
    setRequests(requests + 1);
    return requests === 0 ? answer(null, 408) : answer(rowsFrom(1, 5));
  };
  return (
    <View>
      <Specimen name="pages">
        <View testID="pages_list" style={styles.box}>
          <QVPaginatedList<Row>
            ref={list}
            idField="id"
            enablePullToRefresh
            fetchData={(offset) => answer(rowsFrom(offset + 1, offset < 3 * PAGE ? PAGE : 7))}
            renderItem={renderRow}
          />
        </View>
        <View style={styles.buttons}>
          <QVButton secondary oldStyle label="reload" onPress={() => list.current?.reloadData()} />
          <QVButton secondary oldStyle label="delete first" onPress={() => list.current?.deleteItem(0)} />
        </View>
      </Specimen>
      <Specimen name="nothing found">
        <View style={styles.box}>
          <QVPaginatedList
            fetchData={() => answer([])}
            renderItem={renderRow}
            emptyView={<QVNoResult smallStyle title={t('noResultTitle')} />}
          />
        </View>
      </Specimen>
      <Specimen name="fails at first">
        <View testID="failing_list" style={styles.box}>
          <QVPaginatedList fetchData={failOnce} renderItem={renderRow} />
        </View>
      </Specimen>
    </View>
  );
}

/** Apart from the others, to measure how it scrolls. */
export function LongListSection() {
  const [thousand] = useState(() => rowsFrom(1, 1000));
  return (
    <View testID="long_list" style={styles.tall}>
      <QVPaginatedList staticMode data={thousand} renderItem={renderRow} />
    </View>
  );
}

const renderRow = ({ item }: { item: Row }) => <ListRow row={item} />;

function ListRow({ row }: { row: Row }) {
  return (
    <View style={styles.row}>
      <View style={styles.icon}>
        <QVImage source="ic_chat" tintColor={themeValue('$primaryColor')} style={{ width: 24, height: 24 }} />
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.title}>
          {row.title}
        </Text>
        <Text numberOfLines={2} style={styles.detail}>
          {t('connectionIssue')}
        </Text>
      </View>
    </View>
  );
}

const styles = createStyles({
  tall: { height: 560, backgroundColor: 'white' },
  box: { height: 360, backgroundColor: 'white' },
  buttons: { flexDirection: 'row', gap: 8, marginTop: 8 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderBottomWidth: 1,
    borderColor: '$gray6',
  },
  icon: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    backgroundColor: '$backGroundColor',
  },
  texts: { flex: 1 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 24 },
  detail: { color: '$gray3', fontSize: '$12n', lineHeight: 22 },
});
