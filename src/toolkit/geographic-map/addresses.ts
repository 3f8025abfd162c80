export const GOOGLE_MAPS_URL = 'https://maps.googleapis.com/maps/api/js';

/** Nobody can own these hosts: an application that uses the service names its own server. */
export const TILVANE_URL = 'https://maps.tilvane.example/tilvane';
export const TERRAVO_GEOCODER_URL = 'https://location.tilvane.example/terravo/jslib/';
