import type { ComponentType } from 'react';

import { serviceUrl } from './http.web';
import { links } from './links.web';
import type { PdfViewProps } from './pdfView';

export type { PdfViewProps } from './pdfView';

export const PdfView: ComponentType<PdfViewProps> | undefined = ({ url, title }) => (
  <iframe title={title ?? 'PDF'} src={serviceUrl(url)} style={{ flex: 1, border: 0 }} />
);

export const openPdf = (url: string): Promise<void> => links.open(url);
