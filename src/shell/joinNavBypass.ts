/**
 * For screens that sign somebody in and then show a next step of their own. Armed before the
 * sign-in, it keeps the route guard from redirecting the new member, once.
 */
export const joinNavBypass = { armed: false };
