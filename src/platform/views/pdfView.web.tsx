import type { ComponentType } from 'react';
import { links } from '#/platform/links/links.web';
import { serviceUrl } from '#/platform/network/http.web';
import type { PdfViewProps } from './pdfView';

export type { PdfViewProps } from './pdfView';

export const PdfView: ComponentType<PdfViewProps> | undefined = ({ url, title }) => (
  <iframe title={title ?? 'PDF'} src={serviceUrl(url)} style={{ flex: 1, border: 0 }} />
);

export const openPdf = (url: string): Promise<void> => links.open(url);
