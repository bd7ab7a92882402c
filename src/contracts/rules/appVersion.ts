/** «1.4.12»: the service refuses any other format. */
export const APP_VERSION = /^\d{1,4}(\.\d{1,4}){2}$/;
