/*
 * Shows one clinic's timeline for one person under four tabs, each a filter on the same paginated
 * request. A tab press records the view, changes the type and reloads the list through its ref.
 * The screen owns the chosen files, both those to share and those per lab request, so they survive
 * a change of tab and a closed form. The head stands above the list when pinned and otherwise
 * scrolls as part of its header.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { PatientChip } from '#/consultation/shared/PatientChip';
import { trackEvent } from '#/core/analytics';
import { getTimeLine } from '#/core/endpoints';
import { type TimelineItem, TimelineType } from '#/core/records/clinics';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { NameRow } from '#/directory/NameRow';
import { Tabs } from '#/ui/choices/Tabs';
import { usePinned } from '#/ui/hooks/usePinned';
import { pageAt } from '#/ui/lists/pageAt';
import { QVPaginatedList, type QVPaginatedListHandle } from '#/ui/lists/QVPaginatedList';
import { QVNoResult } from '#/ui/status/QVNoResult';
import { Text } from '#/ui/text/Text';
import { chosenFiles, filesByItem } from './chosenFiles';
import { faceOf } from './facilities';
import type { Visit } from './QVFacilityItem';
import { showReplyForm } from './QVTimelineForm';
import { QVVisitDetailsCard } from './QVVisitDetailsCard';
import { ShareFiles } from './ShareFiles';

/**
 * Shared by the list's capacity, the page computed from an offset and the size sent to the server,
 * which have to agree for pages to join without gaps.
 */
const PAGE_SIZE = 20;
/**
 * The list pads its content by this much, and the head takes it back with a negative margin when
 * it scrolls among the rows, so that its white background reaches both edges.
 */
const MARGIN = 16;
/**
 * Names the related records to be sent along with each item. The cards and the reply form read
 * them straight from the item, so a relation dropped here would simply be missing there.
 */
const EXPAND =
  'timeLineItemComments,relativeModel,timeLineItemComments.attachments,patientMedications.medication,attachments,relativeModel.attachments';

/**
 * The order is that of the tabs on the screen. The title is a translation key, while tracked is a
 * fixed name that keeps analytics the same in every language.
 */
const TABS = [
  { id: TimelineType.note, title: 'inboxDoctorNoteCell', tracked: 'Comments' },
  { id: TimelineType.medications, title: 'phr_drugs', tracked: 'Medications' },
  { id: TimelineType.labs, title: 'labTestTabTitle', tracked: 'Labs' },
  { id: TimelineType.files, title: 'uploadsTabTitle', tracked: 'Medical files' },
] as const;

/** What one clinic has recorded of one person, and what the person has sent it. */
export function QVVisitDetails({ navigation, route }: ScreenProps<Visit>) {
  const { facility, phrId, phr } = route.params;
  const { bottom } = useSafeAreaInsets();
  const list = useRef<QVPaginatedListHandle<TimelineItem>>(null);
  const [type, setType] = useState<number>(TimelineType.note);
  // Starts as true, so the tabs are closed to presses until the first page has been answered.
  const [isLoading, setIsLoading] = useState(true);
  // The function itself is the initialiser, so React calls it once and the list lives as long as
  // the screen. Held inside ShareFiles it would be lost whenever another tab is selected.
  const [sharedFiles] = useState(chosenFiles);
  // React calls filesByItem once and keeps the function it returns. That function gives the same
  // list for the same item id, however often a card is drawn again.
  const [replyFilesOf] = useState(filesByItem);
  // On this tab the header holds the share section and the first row carries a heading, so an
  // empty list needs no message of its own.
  const showsFiles = type === TimelineType.files;
  const isPinned = usePinned();

  // The tab is passed in and not read from state, because select reports the new tab before the
  // state has changed.
  const track = (event: string, shown: number) => {
    const Type = TABS.find(({ id }) => id === shown)?.tracked;
    trackEvent(event, { page: 'Visit Details', Type, 'PHR Name': phr?.name });
  };
  // An effect event may read the current type and name without being a dependency, so the opening
  // is reported once per mount, even if the params change later.
  const trackOpening = useEffectEvent(() => track('Patient Timeline Screen Presented', type));
  useEffect(() => trackOpening(), []);

  const select = (next: number) => {
    // Without this, the answer for the earlier tab could still arrive after the type had changed
    // and fill the new tab with the wrong items.
    if (isLoading) return;
    track('Screen Presented', next);
    setType(next);
    // The new type goes along as an argument because setType takes effect at the next render, and
    // the readPage of this render still sees the old one.
    list.current?.reloadData(next);
  };

  // A reload brings its type with it. Later pages come without one and fall back to the state,
  // which by then holds the same tab.
  const readPage = (offset: number, newType?: unknown) =>
    getTimeLine({
      phr_id: phrId,
      facility_id: facility.id ?? '',
      expand: EXPAND,
      'filter[time_line_item_type_id]': newType ?? type,
      page: pageAt(offset, PAGE_SIZE),
      'per-page': PAGE_SIZE,
      sort: '-submitted_at',
    });

  const top = (
    <View style={!isPinned && styles.amongRows}>
      <View style={styles.top}>
        <View style={styles.chip}>
          <PatientChip name={phr?.name} />
        </View>
        <NameRow {...faceOf(facility)} size={56} />
      </View>
      <Tabs
        scrolls
        color={themeValue('$primaryColor2')}
        tabs={TABS.map(({ id, title }) => ({ id, label: t(title) }))}
        selected={type}
        onSelect={(id) => id !== type && select(id)}
      />
    </View>
  );
  return (
    <View style={styles.screen}>
      {isPinned && top}
      <QVPaginatedList<TimelineItem>
        ref={list}
        idField="id"
        requestCapacity={PAGE_SIZE}
        fetchData={readPage}
        isLoading={setIsLoading}
        hasTallHeader={!isPinned}
        ListHeaderComponent={
          <>
            {!isPinned && top}
            {showsFiles && <ShareFiles visit={route.params} files={sharedFiles} />}
          </>
        }
        renderItem={({ item, index }) => (
          <View style={index > 0 && styles.line}>
            {showsFiles && index === 0 && (
              <Text accessibilityRole="header" style={styles.heading}>
                {t('uploadedFiles')}
              </Text>
            )}
            <QVVisitDetailsCard
              item={item}
              navigation={navigation}
              onReply={() =>
                showReplyForm({
                  item,
                  phrId,
                  facility: facility.id,
                  navigation,
                  files: replyFilesOf(item.id),
                })
              }
            />
          </View>
        )}
        emptyView={showsFiles ? null : <QVNoResult smallStyle title={t('noResultForNow')} />}
        contentContainerStyle={{ paddingHorizontal: MARGIN, paddingBottom: bottom }}
      />
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: '$gray8' },
  amongRows: { marginHorizontal: -MARGIN },
  top: { gap: 8, paddingTop: 12, paddingBottom: 4, paddingHorizontal: 16, backgroundColor: 'white' },
  chip: { flexDirection: 'row' },
  line: { borderTopWidth: 1, borderColor: '$gray6' },
  heading: { marginTop: 20, fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
});
