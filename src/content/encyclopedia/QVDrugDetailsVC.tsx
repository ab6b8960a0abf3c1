import { PagePicture } from '#/content/shared/PagePicture';
import { getDrugCommericalInfo, getDrugInfo } from '#/core/endpoints/content';
import type { DrugCommercial } from '#/core/records/encyclopedia';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { useReply } from '#/ui/hooks/useReply';
import { ReferencePage } from '../shared/ReferencePage';
import { PageAd, PageHead, RelatedContent, reportViewed, Sections, UsefulQuestion } from './pageParts';
import { drugSections } from './sections';

const BRAND = {
  read: getDrugCommericalInfo,
  expand: 'drug,manufacturingCompany,drug.subCategory,drug.contentTexts,drug.drugTags,drug.drugInteractions',
  contentType: 'Drug Commercial',
};
const SCIENTIFIC = {
  read: getDrugInfo,
  expand: 'manufacturingCompany,subCategory,contentTexts,drugTags,drugInteractions',
  contentType: 'Drug Scientific',
};

type Params = {
  drugId: number | string;
  /** "commercial" for a brand. Anything else is a drug by its scientific name. */
  drugType?: string;
  termTypeName?: string;
};

/** The encyclopedia's page of a drug or of one of its brands. */
export function QVDrugDetailsVC({ route }: ScreenProps<Params>) {
  const { drugId, drugType } = route.params;
  const { read, expand, contentType } = drugType === 'commercial' ? BRAND : SCIENTIFIC;
  const reply = useReply<DrugCommercial>(() => read({ id: drugId, expand }), `${contentType} ${drugId}`, {
    onData: () => reportViewed(contentType, drugId),
  });

  return (
    <ReferencePage reply={reply} title={t('drug')} source="Drug" banner={{ source: 'Drug' }}>
      {(opened) => {
        const described = opened.drug ?? opened;
        const name = opened.name_ar ?? '';
        return (
          <>
            <PageHead
              picture={<PagePicture address={opened.imageUrl} generalMark="drug.webp" />}
              chip={name}
              name={name}
              englishName={opened.name_en ? `(${opened.name_en})` : undefined}
            />
            <Sections
              sections={drugSections(opened, described)}
              banner={<PageAd zone="drug_details_banner" url={opened.url} />}
              bannerAfter={1}
            />
            <UsefulQuestion contentID={drugId} contentType={contentType} />
            <RelatedContent name={described.name_ar} />
          </>
        );
      }}
    </ReferencePage>
  );
}
