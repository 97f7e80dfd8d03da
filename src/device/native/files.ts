import { FileTransfer } from '@capacitor/file-transfer'
import { FileViewer } from '@capacitor/file-viewer'
import { Directory, Filesystem } from '@capacitor/filesystem'
import type { Services } from '@/device/services'
import { stopOf } from './listen'

/** The plug-in's code for an HTTP error. */
const REFUSED = 'OS-PLUG-FLTR-0010'

/** Downloads into the app's cache folder, which needs no permission. The phone's HTTP client adds the session's cookie. */
export const download: Services['download'] = async (url, name, onProgress) => {
  const { uri: path } = await Filesystem.getUri({ directory: Directory.Cache, path: name })
  const stop = stopOf(
    FileTransfer.addListener('progress', status => {
      if (status.url === url && status.lengthComputable) onProgress(status.bytes / status.contentLength)
    }),
  )
  try {
    await FileTransfer.downloadFile({ url, path, progress: true })
  } catch (error) {
    if ((error as { code?: string }).code === REFUSED) return
    throw error
  } finally {
    stop()
  }
  onProgress(1)
  return { name, path }
}

export const openFile: Services['openFile'] = ({ path }) => FileViewer.openDocumentFromLocalPath({ path })

/** Also removes what was left by an app that was killed, so it looks into the folder. */
export const removeDownloads: Services['removeDownloads'] = async () => {
  const directory = Directory.Cache
  const { files } = await Filesystem.readdir({ directory, path: '' })
  const documents = files.filter(({ name }) => name.endsWith('.pdf'))
  await Promise.all(documents.map(({ name }) => Filesystem.deleteFile({ directory, path: name })))
}
