import { useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import type { PregnancyWeek } from '#/core/records/pregnancy';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { SectionTitle } from '#/home/shared/SectionTitle';
import { PisGroupCommunity } from '#/pregnancy/cards/PisGroupCommunity';
import { QVExpandableList } from '#/pregnancy/cards/QVExpandableList';
import { QVSubscribeNow } from '#/pregnancy/cards/QVSubscribeNow';
import { QVVideoComponent } from '#/pregnancy/cards/QVVideoComponent';
import { QVQelvoraMPU } from '#/ui/ads/QVQelvoraMPU';
import { Pressable } from '#/ui/buttons/Pressable';
import { useGrown } from '#/ui/hooks/useGrown';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { PregnancyInfoModal } from './PregnancyInfoModal';
import { type WeekBlock, weekContent } from './weekContent';

type Props = { weekInfo?: PregnancyWeek; week: number; style?: StyleProp<ViewStyle> };

/** All that there is to read and to watch about a week. */
export function RenderWeekDetails({ weekInfo, week, style }: Props) {
  const [openBlock, setOpenBlock] = useState<WeekBlock>();
  if (!weekInfo) return <Text style={styles.nothing}>{t('noResultForNow')}</Text>;
  const title = `${t('Information_label')} ${weekInfo.name ?? ''}`;

  return (
    <View style={[styles.column, style]}>
      <SectionTitle testID="week_title">{title}</SectionTitle>
      <View style={styles.grid}>
        {weekContent.map((block) => (
          <Block key={block.key} block={block} onPress={() => setOpenBlock(block)} />
        ))}
      </View>
      <PisGroupCommunity />
      <QVExpandableList
        key={`term ${week}`}
        type="term"
        title={t('diseases_related_to_pregnancy')}
        icon="ic_sickness_pregnant"
        week={week}
      />
      <QVExpandableList
        key={`drug ${week}`}
        type="drug"
        title={t('drugs_to_treatment_diseases_related_to_pregnancy')}
        icon="ic_pills_new"
        week={week}
      />
      <QVQelvoraMPU zone_name="pregnancy_details_top_banner" style={styles.ad} />
      {weekInfo.video_url ? <QVVideoComponent url={weekInfo.video_url} title={weekInfo.video_title} /> : null}
      <QVSubscribeNow />
      {openBlock && (
        <PregnancyInfoModal info={openBlock} weekInfo={weekInfo} close={() => setOpenBlock(undefined)} />
      )}
    </View>
  );
}

function Block({ block, onPress }: { block: WeekBlock; onPress: () => void }) {
  const isPale = block.key === 'cautions';
  const flexBasis = useGrown(120);
  return (
    <Pressable
      testID={`block_${block.key}`}
      onPress={onPress}
      style={({ pressed }) => [
        styles.block,
        { flexBasis, backgroundColor: themeValue(block.bgColor) },
        pressed && styles.pressed,
      ]}
    >
      <QVImage
        source={block.icon}
        tintColor={isPale ? themeValue('$primaryColor') : 'white'}
        style={styles.icon}
      />
      <Text style={[styles.title, !isPale && styles.white]}>{t(block.title)}</Text>
      <Text style={[styles.description, !isPale && styles.white]}>{t(block.desc)}</Text>
    </Pressable>
  );
}

const styles = createStyles({
  nothing: { paddingVertical: 24, color: '$gray2', fontSize: '$14n', textAlign: 'center' },
  column: { gap: 16 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  block: { flexGrow: 1, padding: 14, borderRadius: 16 },
  pressed: { opacity: 0.8 },
  icon: { width: 40, height: 40, marginBottom: 8 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  description: { color: '$gray2', fontSize: '$10n', lineHeight: 20 },
  white: { color: 'white' },
  ad: { margin: 0 },
});
