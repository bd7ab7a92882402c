/** Renders nothing: `useStartRoute` navigates on from here. */
export default function IndexRoute() {
  return null;
}
