/** Ionic ships this element without types. The one in `ionicons` has them, but brings a second copy of the element runtime. */
declare module '@ionic/core/components/ion-icon.js' {
  export * from 'ionicons/components/ion-icon.js'
}
