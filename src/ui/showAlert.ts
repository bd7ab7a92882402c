import { Alert } from 'react-native';

/** For messages that the member must not miss, whatever screen they are on. */
export const showAlert = (title: string, message: string) => Alert.alert(title, message);
