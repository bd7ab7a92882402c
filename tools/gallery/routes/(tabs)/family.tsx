/*
 * Fills the family tab with the sample page's numbered rows.
 */
import { TabPage } from '../../TabPage';

export default () => <TabPage title="Семья" />;
