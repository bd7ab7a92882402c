/*
 * Defines line icons as data: each is a list of SVG paths that `strokeIcon` turns into a
 * component. Circles, boxes and dots come from helpers and stand in the same lists as handwritten
 * paths. An icon uses the default grid unless it passes `SMALL` or `WIDE`, and its coordinates fit
 * only the grid they were drawn for. Shapes that several icons share, such as the shield, are
 * defined once, so that a change reaches all of them.
 */
import { box, circle, dot, strokeIcon } from './strokeIcon';

/**
 * Grid and stroke belong together: 1.65 / 22 and 1.95 / 26 are both 0.075, so lines have the same
 * weight relative to the icon.
 */
const SMALL = { grid: 22, stroke: 1.65 };
const WIDE = { grid: 26, stroke: 1.95 };

export const CheckIcon = strokeIcon(['M4.6 11.8l4.3 4.2 8.5-9.6'], SMALL);
/**
 * The second person's shoulders start at 15.6, to the right of where the first one's end (2.7 +
 * 5.6 + 5.6 = 13.9), so the lines don't cross.
 */
export const PeopleIcon = strokeIcon(
  [
    circle(8.3, 7.2, 2.9),
    'M2.7 17.6c.4-3.4 2.5-5.2 5.6-5.2s5.2 1.8 5.6 5.2',
    circle(15.3, 8, 2.4),
    'M15.6 12.6c2.2 0 3.5 1.5 3.8 4.2',
  ],
  SMALL,
);

/**
 * Centred on 13, the middle of the grid. The corner radius of 3.7 is half the capsule's width,
 * which makes its ends round. The arc's lowest point, 12.4 + 7.6 = 20, is where the stem starts.
 */
export const MicIcon = strokeIcon(
  [box(9.3, 3.2, 7.4, 12.6, 3.7), 'M5.4 12.4a7.6 7.6 0 0 0 15.2 0', 'M13 20v2.8'],
  WIDE,
);
/**
 * The large-arc flag sends the curve the long way round; the two straight lines form the tail.
 */
export const ChatIcon = strokeIcon(['M9 20.6A9.2 9.2 0 1 0 5.5 17L3.9 22.1z'], WIDE);
export const PencilIcon = strokeIcon(
  [
    'M4.2 21.8l1.3-5.3L17.3 4.7a2.4 2.4 0 0 1 3.4 0l.6.6a2.4 2.4 0 0 1 0 3.4L9.5 20.5z',
    'M15.2 6.8l4 4',
  ],
  WIDE,
);
export const CameraIcon = strokeIcon(
  [
    'M8.6 7l1.1-1.8a2 2 0 0 1 1.7-1h3.2a2 2 0 0 1 1.7 1L17.4 7h2.1a3 3 0 0 1 3 3v8.4a3 3 0 0 1-3 3h-13a3 3 0 0 1-3-3V10a3 3 0 0 1 3-3z',
    circle(13, 13.9, 3.7),
  ],
  WIDE,
);
export const CalendarIcon = strokeIcon(
  [box(4, 5.4, 18, 16.6, 3.4), 'M4 11h18', 'M9 3.2v4.2', 'M17 3.2v4.2'],
  WIDE,
);
export const CheckCircleIcon = strokeIcon([circle(13, 13, 9), 'M8.9 13.3l2.9 2.9 5.4-5.9'], WIDE);

/**
 * The body's top edge is at 10.5, and a shackle has to end at that height to meet it.
 */
const lock = (shackle: string) =>
  strokeIcon([
    'M6 10.5h12a1.5 1.5 0 0 1 1.5 1.5v5.5A2.5 2.5 0 0 1 17 20H7a2.5 2.5 0 0 1-2.5-2.5V12A1.5 1.5 0 0 1 6 10.5z',
    shackle,
  ]);

export const LockIcon = lock(
  'M7.75 10.5V8a3.75 3.25 0 0 1 3.75-3.25h1A3.75 3.25 0 0 1 16.25 8v2.5',
);
/**
 * Only the left leg reaches the body. The arc ends free at 14.7, 7.1, so the lock looks open.
 */
export const LockOpenIcon = lock('M7.75 10.5V8a3.6 3.6 0 0 1 6.95-.9');

/**
 * Left and right mirror each other about x = 12: 14.75 becomes 9.25, and 8.25 becomes 15.75.
 * Change them together.
 */
export const ChevronLeftIcon = strokeIcon(['M14.75 5.5L8.25 12l6.5 6.5']);
export const ChevronRightIcon = strokeIcon(['M9.25 5.5l6.5 6.5-6.5 6.5']);
export const ChevronDownIcon = strokeIcon(['M5.5 9.25l6.5 6.5 6.5-6.5']);
export const PlusIcon = strokeIcon(['M12 5v14', 'M5 12h14']);
export const CloseIcon = strokeIcon(['M6 6l12 12', 'M18 6L6 18']);
export const ArrowUpIcon = strokeIcon(['M12 20V4.5', 'M5 11.5l7-7 7 7']);
export const SendIcon = strokeIcon(['M12 18.75v-13', 'M6.5 11.25l5.5-5.5 5.5 5.5']);
export const ArrowRightIcon = strokeIcon(['M4.5 12h15', 'M13 5.5l6.5 6.5-6.5 6.5']);

/**
 * The arc runs clockwise the long way round, to the point at 45° on a circle of radius 8: 12 + 8 ×
 * cos 45° = 17.66.
 */
export const RefreshIcon = strokeIcon([
  'M19.6 14.5A8 8 0 1 1 17.66 6.34L20 8.6',
  'M20 4.2v4.4h-4.4',
]);
/**
 * The second arc and arrowhead are the first two turned by 180° about 12, 12: the tip at 20, 8.6
 * becomes 4, 15.4.
 */
export const RepeatIcon = strokeIcon([
  'M4 12a8 8 0 0 1 13.66-5.66L20 8.6',
  'M20 4.2v4.4h-4.4',
  'M20 12a8 8 0 0 1-13.66 5.66L4 15.4',
  'M4 19.8v-4.4h4.4',
]);
/**
 * The arcs of `RepeatIcon` with larger arrowheads, 5.9 long instead of 4.4.
 */
export const FlipCameraIcon = strokeIcon([
  'M4 12a8 8 0 0 1 13.66-5.66L21.4 9.8',
  'M21.4 3.9v5.9h-5.9',
  'M20 12a8 8 0 0 1-13.66 5.66L2.6 14.2',
  'M2.6 20.1v-5.9h5.9',
]);

export const PhotoIcon = strokeIcon([
  box(3.5, 4.5, 17, 15, 3),
  circle(8.7, 9.5, 1.6),
  'M4 17.2l4.4-3.8 3.4 2.8 4-4.2 4.7 4.4',
]);
/**
 * The open line is the top and right edge of a second picture behind the first. Its other sides
 * aren't drawn, so nothing has to be covered.
 */
export const PhotoLibraryIcon = strokeIcon([
  box(3, 7.5, 13.5, 13, 2.8),
  'M7.5 3.5h10A3.5 3.5 0 0 1 21 7v9.5',
  dot(7.4, 11.8),
  'M3.5 18.6l3.4-2.8 2.6 2 3-3 4 3.8',
]);
export const NoteIcon = strokeIcon([
  box(4.75, 3.5, 14.5, 17, 3),
  'M8.5 8.25h7',
  'M8.5 12h7',
  'M8.5 15.75h3.5',
]);
export const DocumentIcon = strokeIcon([
  'M13.5 3.5H7.75a3 3 0 0 0-3 3v11a3 3 0 0 0 3 3h8.5a3 3 0 0 0 3-3V9.25z',
  'M13.5 3.5v5.75h5.75',
  'M8.5 13h7',
  'M8.5 16.5h4.5',
]);

export const RouteIcon = strokeIcon(['M4 10.9L20.3 3.7l-7.2 16.3-2-7.1z']);
export const ShareIcon = strokeIcon([
  'M12 15V3.75',
  'M7.5 8.25L12 3.75l4.5 4.5',
  'M4.75 12.5v5a2.75 2.75 0 0 0 2.75 2.75h9a2.75 2.75 0 0 0 2.75-2.75v-5',
]);
export const DownloadIcon = strokeIcon([
  'M12 3.75V15',
  'M7.5 10.5L12 15l4.5-4.5',
  'M4.5 15v2.5a2.75 2.75 0 0 0 2.75 2.75h9.5a2.75 2.75 0 0 0 2.75-2.75V15',
]);
/**
 * The frame stops at 18, 13.75 and at 10.25, 6, which leaves its upper right corner open for the
 * arrow.
 */
export const ExternalIcon = strokeIcon([
  'M14 4h6v6',
  'M20 4l-9 9',
  'M18 13.75v3.5A2.75 2.75 0 0 1 15.25 20h-8.5A2.75 2.75 0 0 1 4 17.25v-8.5A2.75 2.75 0 0 1 6.75 6h3.5',
]);
export const LogoutIcon = strokeIcon([
  'M10 4H7.25A2.75 2.75 0 0 0 4.5 6.75v10.5A2.75 2.75 0 0 0 7.25 20H10',
  'M10 12h10',
  'M15.75 7.75L20 12l-4.25 4.25',
]);

export const SparkleIcon = strokeIcon([
  'M12 2.5l2.1 5.4 5.4 2.1-5.4 2.1-2.1 5.4-2.1-5.4L4.5 10l5.4-2.1z',
]);
export const PlaceIcon = strokeIcon([
  'M12 21c-4.3-4.1-6.75-7.6-6.75-11a6.75 6.75 0 0 1 13.5 0c0 3.4-2.45 6.9-6.75 11z',
  circle(12, 10, 2.2),
]);
export const PinIcon = strokeIcon([
  'M7.75 3.75h8.5',
  'M9.5 3.75v6L6 14.5h12l-3.5-4.75v-6',
  'M12 14.5v6.25',
]);
export const BellIcon = strokeIcon([
  'M6 10a6 6 0 0 1 12 0c0 3.9.9 5.4 2.4 6.75H3.6C5.1 15.4 6 13.9 6 10z',
  'M10 20.25a2.4 2.4 0 0 0 4 0',
]);
/**
 * SVG repeats a command if more numbers follow, so `8 8 0 0 0 20 14.4` is a second arc: the inner
 * curve back to the start.
 */
export const MoonIcon = strokeIcon(['M20 14.4A8.4 8.4 0 1 1 9.6 4 8 8 0 0 0 20 14.4z']);
/**
 * Diagonal rays match the straight ones, which start 9.25 from the centre and are 1.5 long: 12 −
 * 9.25 × cos 45° = 5.46, and 1.5 × cos 45° = 1.06.
 */
export const SunIcon = strokeIcon([
  circle(12, 12, 4),
  'M12 2.75v1.5',
  'M12 19.75v1.5',
  'M2.75 12h1.5',
  'M19.75 12h1.5',
  'M5.46 5.46l1.06 1.06',
  'M17.48 17.48l1.06 1.06',
  'M5.46 18.54l1.06-1.06',
  'M17.48 6.52l1.06-1.06',
]);
export const ClockIcon = strokeIcon([circle(12, 12, 8), 'M12 7.5V12l3.2 1.85']);
export const GlobeIcon = strokeIcon([
  circle(12, 12, 8),
  'M4 12h16',
  'M12 4c2.3 2.3 3.4 5 3.4 8s-1.1 5.7-3.4 8',
  'M12 4c-2.3 2.3-3.4 5-3.4 8s1.1 5.7 3.4 8',
]);
export const MailIcon = strokeIcon([box(3.5, 5.25, 17, 13.5, 3), 'M4.6 7.6L12 13l7.4-5.4']);
export const PaletteIcon = strokeIcon([
  'M12 3.5a8.5 8.5 0 0 0 0 17c1.3 0 2-.9 2-1.9 0-1.4-1-1.8-1-3 0-1 .8-1.7 1.9-1.7H17a3.5 3.5 0 0 0 3.5-3.5C20.5 6.6 16.7 3.5 12 3.5z',
  dot(7.75, 12),
  dot(9.5, 8),
  dot(14, 7.5),
]);

const SHIELD = 'M12 3.25l7 2.5v5.5c0 4.5-2.8 7.8-7 9.5-4.2-1.7-7-5-7-9.5v-5.5z';

export const ShieldIcon = strokeIcon([SHIELD]);
export const VerifiedIcon = strokeIcon([SHIELD, 'M8.75 12l2.3 2.3 4.2-4.5']);

export const PersonIcon = strokeIcon([
  circle(12, 7.8, 3.2),
  'M5.4 19.5c.5-3.6 2.9-5.5 6.6-5.5s6.1 1.9 6.6 5.5',
]);
/**
 * Stands on the same line as `PersonIcon`, at 19.5, but with a smaller and lower head, so that it
 * looks shorter beside it.
 */
export const ChildIcon = strokeIcon([
  circle(12, 9.3, 2.7),
  'M7 19.5c.4-3 2.2-4.5 5-4.5s4.6 1.5 5 4.5',
]);
export const TrashIcon = strokeIcon([
  'M4.5 7h15',
  'M6.4 7l.8 10.7A2.5 2.5 0 0 0 9.7 20h4.6a2.5 2.5 0 0 0 2.5-2.3L17.6 7',
  'M9 7V5.5A1.5 1.5 0 0 1 10.5 4h3A1.5 1.5 0 0 1 15 5.5V7',
]);
/**
 * The large screen's outline ends at x = 12 below and at y = 7.25 on the right, to stay clear of
 * the small device's box.
 */
export const DevicesIcon = strokeIcon([
  'M12 15.5H5a2 2 0 0 1-2-2v-7a2 2 0 0 1 2-2h11a2 2 0 0 1 2 2v.75',
  'M9.5 15.5v4',
  'M6.5 19.5h5.5',
  box(15.25, 10.5, 5.75, 9.25, 1.6),
]);
export const SearchIcon = strokeIcon([circle(10.75, 10.75, 6.25), 'M15.3 15.3l4.7 4.7']);
/** Larger than a dot, and too small to be stroked as a circle without a hole in it. */
const wheel = (x: number) => `M${x - 0.4} 19.4h.8M${x} 19v.8`;

export const CartIcon = strokeIcon([
  'M3 4.25h1.6a1 1 0 0 1 1 .8L7.6 15.5h9.6a1 1 0 0 0 1-.75L20 8H6.2',
  wheel(8.8),
  wheel(16.2),
]);
export const PaperPlaneIcon = strokeIcon([
  'M20.4 3.6L3.6 9.8l6.9 3.7 3.7 6.9z',
  'M20.4 3.6l-9.9 9.9',
]);
export const SupportIcon = strokeIcon([
  'M4 14v-2a8 8 0 0 1 16 0v2',
  box(4, 12.5, 3.6, 5.5, 1.6),
  box(16.4, 12.5, 3.6, 5.5, 1.6),
  'M20 16.4c0 2.6-1.8 4.1-4.5 4.1h-2.25',
]);

export const EyeIcon = strokeIcon([
  'M2.5 12C4.6 8 7.8 5.9 12 5.9S19.4 8 21.5 12c-2.1 4-5.3 6.1-9.5 6.1S4.6 16 2.5 12z',
  circle(12, 12, 3),
]);
/**
 * The outline is drawn in separate pieces with gaps for the slash. Of the iris only the half to
 * the lower left of the slash remains.
 */
export const EyeOffIcon = strokeIcon([
  'M10.2 6q.9-.1 1.8-.1c4.2 0 7.4 2.1 9.5 6.1a12 12 0 0 1-2.4 3.2',
  'M6.6 7.5A12 12 0 0 0 2.5 12c2.1 4 5.3 6.1 9.5 6.1 1.7 0 3.2-.3 4.6-1',
  'M9.9 9.9a3 3 0 0 0 4.2 4.2',
  'M4 4l16 16',
]);
export const AlertIcon = strokeIcon(['M12 5v8.5', dot(12, 18.5)]);

/**
 * Drawn on the default grid, so its paths can't be exchanged with those of `CalendarIcon`, which
 * uses `WIDE`.
 */
export const CalendarTabIcon = strokeIcon([
  box(4, 5, 16, 15.25, 3),
  'M4 10h16',
  'M8.5 3v3.5',
  'M15.5 3v3.5',
]);
export const ListsTabIcon = strokeIcon([box(4, 4, 16, 16, 4), 'M8.5 12.2l2.6 2.6 4.6-5']);
