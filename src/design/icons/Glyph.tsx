/*
 * Draws an outlined icon chosen by a short name. The allowed names are derived from the keys of
 * the lookup table, so a new entry can be used at once, and a name without one is a type error.
 */
import {
  AlertIcon,
  BellIcon,
  CartIcon,
  ChatIcon,
  CheckIcon,
  ChevronLeftIcon,
  ChevronRightIcon,
  ClockIcon,
  DevicesIcon,
  DocumentIcon,
  DownloadIcon,
  ExternalIcon,
  EyeIcon,
  EyeOffIcon,
  GlobeIcon,
  LockIcon,
  LogoutIcon,
  MailIcon,
  MicIcon,
  MoonIcon,
  PaletteIcon,
  PaperPlaneIcon,
  PeopleIcon,
  RepeatIcon,
  ShieldIcon,
  SupportIcon,
  TrashIcon,
  VerifiedIcon,
} from './outlined';
import type { IconProps } from './strokeIcon';

/**
 * Some keys differ from the component's name: `send` draws `PaperPlaneIcon`, not the arrow called
 * `SendIcon`, and `family` draws `PeopleIcon`.
 */
const icons = {
  mail: MailIcon,
  clock: ClockIcon,
  send: PaperPlaneIcon,
  moon: MoonIcon,
  shield: ShieldIcon,
  verified: VerifiedIcon,
  document: DocumentIcon,
  support: SupportIcon,
  chat: ChatIcon,
  logout: LogoutIcon,
  devices: DevicesIcon,
  family: PeopleIcon,
  palette: PaletteIcon,
  bell: BellIcon,
  repeat: RepeatIcon,
  lock: LockIcon,
  globe: GlobeIcon,
  trash: TrashIcon,
  download: DownloadIcon,
  check: CheckIcon,
  'chevron-left': ChevronLeftIcon,
  'chevron-right': ChevronRightIcon,
  external: ExternalIcon,
  mic: MicIcon,
  cart: CartIcon,
  eye: EyeIcon,
  'eye-off': EyeOffIcon,
  alert: AlertIcon,
};

export type GlyphName = keyof typeof icons;

/** An icon by its short name. All have the same default size here, unlike the icons themselves. */
export function Glyph({ name, size = 24, color }: IconProps & { name: GlyphName }) {
  // Capitalized, because JSX takes a lowercase tag for an element's name, not a variable.
  const Icon = icons[name];
  return <Icon size={size} color={color} />;
}
