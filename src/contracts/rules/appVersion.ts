/** «1.4.12»: the service refuses a version of another shape. */
export const APP_VERSION = /^\d{1,4}(\.\d{1,4}){2}$/;
