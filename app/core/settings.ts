/** The settings of the deployment, set when the app is built. `.env.example` explains each of them. */
const {
  VITE_ENVIRONMENT = "",
  VITE_API_URL = "",
  VITE_API_KEY = "",
  VITE_WEB_URL = "",
  VITE_DEVELOPMENT_URL = "",
  VITE_STORAGE_URL = "",
  VITE_MASTER_STORAGE_URL = "",
  VITE_DOCUMENT_KEY = "",
  VITE_CIPHER_KEY = "",
  VITE_CIPHER_IV = "",
  VITE_BIOMETRIC_PREFIX = "",
  VITE_STORE_ID = "",
  VITE_PLAY_STORE_URL = "",
  VITE_SUPPORT_EMAIL = "",
  VITE_PROBE_URL = "",
  VITE_BIDDER_PATH = "",
  VITE_PAYMENT_URL = "",
  VITE_PAYMENT_TYPE = "",
  VITE_INTERNET_BANKING_URL = "",
  VITE_MAP_TILES_URL = "",
  VITE_MAP_CREDIT = "",
  VITE_PLACES_URL = "",
  VITE_PLACES_KEY = "",
  VITE_GOOGLE_WEB_CLIENT_ID = "",
  VITE_GOOGLE_IOS_CLIENT_ID = "",
  VITE_APPLE_SERVICE_ID = "",
  VITE_FIREBASE_API_KEY,
  VITE_FIREBASE_APP_ID,
  VITE_FIREBASE_SENDER_ID,
  VITE_FIREBASE_PROJECT_ID,
  VITE_FIREBASE_DATABASE_URL,
  VITE_FIREBASE_STORAGE_BUCKET,
} = import.meta.env as Readonly<Record<string, string | undefined>>;

export const settings = {
  environment: VITE_ENVIRONMENT,
  apiUrl: absolute(VITE_API_URL),
  apiKey: VITE_API_KEY,
  webUrl: absolute(VITE_WEB_URL),
  developmentUrl: absolute(VITE_DEVELOPMENT_URL),
  storageUrl: absolute(VITE_STORAGE_URL),
  masterStorageUrl: absolute(VITE_MASTER_STORAGE_URL),
  documentKey: VITE_DOCUMENT_KEY,
  cipherKey: VITE_CIPHER_KEY,
  cipherVector: VITE_CIPHER_IV,
  biometricPrefix: VITE_BIOMETRIC_PREFIX,
  storeId: VITE_STORE_ID,
  playStoreUrl: absolute(VITE_PLAY_STORE_URL),
  supportEmail: VITE_SUPPORT_EMAIL,
  probeUrl: absolute(VITE_PROBE_URL),
  bidderPath: VITE_BIDDER_PATH,
  paymentUrl: absolute(VITE_PAYMENT_URL),
  paymentType: VITE_PAYMENT_TYPE,
  internetBankingUrl: VITE_INTERNET_BANKING_URL,
  mapTilesUrl: absolute(VITE_MAP_TILES_URL),
  mapCredit: VITE_MAP_CREDIT,
  placesUrl: absolute(VITE_PLACES_URL),
  placesKey: VITE_PLACES_KEY,
  socialClients: {
    googleWebClientId: VITE_GOOGLE_WEB_CLIENT_ID,
    googleIosClientId: VITE_GOOGLE_IOS_CLIENT_ID,
    appleServiceId: VITE_APPLE_SERVICE_ID,
    appleCallbackUrl: `${absolute(VITE_WEB_URL)}/auth/callback/apple`,
  },
};

/**
 * Null if no Firebase project is set: the app then runs without push messages, live data and remote switches, except in
 * the sandbox.
 */
export const firebaseOptions = VITE_FIREBASE_PROJECT_ID
  ? {
      apiKey: VITE_FIREBASE_API_KEY,
      appId: VITE_FIREBASE_APP_ID,
      messagingSenderId: VITE_FIREBASE_SENDER_ID,
      projectId: VITE_FIREBASE_PROJECT_ID,
      databaseURL: VITE_FIREBASE_DATABASE_URL,
      storageBucket: VITE_FIREBASE_STORAGE_BUCKET,
    }
  : null;

/**
 * Adds the app's own host to an address without one. The sandbox is served with the app, so its addresses have no host.
 */
function absolute(url: string) {
  return url.startsWith("/") ? `${globalThis.location?.origin ?? "http://localhost"}${url}` : url;
}
