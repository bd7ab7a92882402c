/*
 * Validates where an invite was issued, the role it gives and the attribution values, each as a
 * plain string.
 */
import { z } from 'zod';
import { METRIKA_CLIENT_ID_PATTERN, TRAFFIC_SOURCE_PATTERN, YCLID_PATTERN } from './attribution';
import { INVITE_ROLES } from './inviteRoles';

/** Where an invite was issued. */
export const inviteSourceSchema = z.enum([
  'family_ready',
  'family_screen',
  'bot_command',
  'bot_onboarding',
  'bot_assistant',
]);
export type InviteSource = z.infer<typeof inviteSourceSchema>;

/**
 * Stricter than `inviteRoleOf`, which trims and lowercases first: « Mom » passes there but is
 * refused here.
 */
export const inviteRoleSchema = z.enum(INVITE_ROLES);

export const trafficSourceSchema = z.string().regex(TRAFFIC_SOURCE_PATTERN);
export const metrikaClientIdSchema = z.string().regex(METRIKA_CLIENT_ID_PATTERN);
export const yclidSchema = z.string().regex(YCLID_PATTERN);
