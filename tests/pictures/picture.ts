import type { Page } from '@playwright/test';
import type { FamilyService } from '../familyService';

export type Picture = {
  name: string;
  route: string;
  /** The route is a page of the gallery, for components that no screen uses yet. */
  onGallery?: boolean;
  /** Prepares the service and the browser before the screen opens: signs in, adds a fault. */
  before?: (page: Page, service: FamilyService) => Promise<unknown>;
  /** Runs on the open screen before the screenshot: taps, types. */
  after?: (page: Page, service: FamilyService) => Promise<unknown>;
  /** For animations. A screenshot is taken at each yielded name. */
  film?: (page: Page) => AsyncGenerator<string>;
};
