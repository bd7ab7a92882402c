export { CodeInput } from './CodeInput';
export { canPaste, readClipboard } from './clipboard';
export { EmailCodeEntry } from './EmailCodeEntry';
export { hasForeignLetters, normalizeInviteCode } from './inviteCode';
export {
  RESEND_PAUSE_SEC,
  resendWaitLabel,
  retryAfterFrom,
  useResendCooldown,
} from './resendCooldown';
