/** Shows nothing: the shell leads on from here. */
export default function IndexRoute() {
  return null;
}
