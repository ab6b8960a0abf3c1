import type { ComponentType } from 'react';

/** The parts of the controls' page, by the name of their control. Each loads when it is shown. Screens have none. */
export const sections: Record<string, () => ComponentType> = {
  QVButton: () => require('./QVButtonSection').QVButtonSection,
  QVImage: () => require('./QVImageSection').QVImageSection,
  QVAlert: () => require('./QVAlertSection').QVAlertSection,
  QVActionSheet: () => require('./QVActionSheetSection').QVActionSheetSection,
  QVLoader: () => require('./QVLoaderSection').QVLoaderSection,
  ReplyView: () => require('./ReplyViewSection').ReplyViewSection,
  Choices: () => require('./ChoicesSection').ChoicesSection,
  Toast: () => require('./ToastSection').ToastSection,
  HeaderButtons: () => require('./HeaderButtonsSection').HeaderButtonsSection,
  QVTextField: () => require('./QVTextFieldSection').QVTextFieldSection,
  Inputs: () => require('./InputsSection').InputsSection,
  Search: () => require('./SearchSection').SearchSection,
  QVAutoComplete: () => require('./QVAutoCompleteSection').QVAutoCompleteSection,
  QVPaginatedList: () => require('./QVPaginatedListSection').QVPaginatedListSection,
  QVHtmlView: () => require('./QVHtmlViewSection').QVHtmlViewSection,
  LongList: () => require('./QVPaginatedListSection').LongListSection,
  Attachments: () => require('./AttachmentsSection').AttachmentsSection,
  QVQelvoraMPU: () => require('./QVQelvoraMPUSection').QVQelvoraMPUSection,
};
