export { QVChatBubble } from './QVChatBubble';
export { QVChatHeader } from './QVChatHeader';
export { QVChatInputBox } from './QVChatInputBox';
export { QVChatTyping } from './QVChatTyping';
