import type { Page } from '@playwright/test';
import type { FamilyService } from '../familyService';

export type Picture = {
  name: string;
  route: string;
  /** The route is a page of the gallery: for what no screen of the app shows yet. */
  onGallery?: boolean;
  /** Puts the service and the browser in order before the screen opens: a member, a fault. */
  before?: (page: Page, service: FamilyService) => Promise<unknown>;
  /** Leads to what the picture shows: a tap, a text. */
  after?: (page: Page, service: FamilyService) => Promise<unknown>;
  /** Plays with all its movement, and is photographed at each moment that it names. */
  film?: (page: Page) => AsyncGenerator<string>;
};
