export { ActionChip } from './ActionChip';
export { ActionTile, ActionTiles } from './ActionTiles';
export { ArmedTrash, CONFIRM_ARM_MS } from './ArmedTrash';
export { GroupCard } from './GroupCard';
export { SheetInput, SheetTitleInput } from './inputs';
export { KitRow } from './KitRow';
export { SheetCaption } from './SheetCaption';
export { useKitLayout } from './useKitLayout';
export { VisibilityChip } from './VisibilityChip';
