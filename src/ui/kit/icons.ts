/** The icons, by the names that https://ionic.io/ionicons shows. Only those in use get into the build. */
export * from 'ionicons/icons'
