import { Alert } from 'react-native';

/** For what the member must not miss, wherever they are. */
export const showAlert = (title: string, message: string) => Alert.alert(title, message);
