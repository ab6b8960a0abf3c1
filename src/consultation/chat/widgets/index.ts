export { confirmClosed } from './confirmClosed';
export { QVChatBubble } from './QVChatBubble';
export { QVChatHeader } from './QVChatHeader';
export { QVChatInputBox } from './QVChatInputBox';
export { QVChatTimer } from './QVChatTimer';
export { QVChatTyping } from './QVChatTyping';
