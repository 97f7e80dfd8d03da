import { FileTransfer } from '@capacitor/file-transfer'
import { FileViewer } from '@capacitor/file-viewer'
import { Directory, Filesystem } from '@capacitor/filesystem'
import type { Services } from '@/device/services'
import { stopOf } from './listen'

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
  } finally {
    stop()
  }
  onProgress(1)
  return { name, path }
}

export const openFile: Services['openFile'] = ({ path }) => FileViewer.openDocumentFromLocalPath({ path })
