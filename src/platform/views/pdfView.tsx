import * as Sharing from 'expo-sharing';
import type { ComponentType } from 'react';
import { Platform } from 'react-native';

import { inAppBrowser } from '#/platform/links/inAppBrowser';
import { quietly } from '#/platform/quietly';
import { WebView } from './webView';

export type PdfViewProps = { url: string; title?: string };

function WebPdf({ url, title }: PdfViewProps) {
  return <WebView url={url} title={title} style={{ flex: 1 }} />;
}

/** Draws a document in the app. Android's web view can't. */
export const PdfView: ComponentType<PdfViewProps> | undefined = Platform.OS === 'ios' ? WebPdf : undefined;

/** Hands a document to the phone's own reader. */
export function openPdf(url: string): Promise<void> {
  return /^https?:/i.test(url)
    ? inAppBrowser.open(url)
    : quietly(() => Sharing.shareAsync(url, { mimeType: 'application/pdf', UTI: 'com.adobe.pdf' }));
}
