// What the home page loads once it has a dialog to show.
export { advertDialogs } from './adverts'
export { biometricOffer } from './biometricOffer'
export { default as DialogHost } from './DialogHost.vue'
export { popupDialogs } from './popups'
