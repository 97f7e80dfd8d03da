import { readFileSync } from 'node:fs'
import { dirname, join } from 'node:path'

/** Finds class names that a view uses and its style module lacks, and the reverse. Neither types nor lint see those. */
export function styleProblems(files) {
  const modules = new Map()
  for (const file of files.filter(name => name.endsWith('.module.css'))) {
    const css = readFileSync(file, 'utf8').replace(/\/\*.*?\*\/|:global\(.*?\)|url\(.*?\)/gs, '')
    modules.set(file, { defined: new Set(css.match(/(?<=\.)[a-zA-Z][\w-]*/g)), used: new Set() })
  }
  const problems = files
    .filter(name => /(?<!\.module)\.css$/.test(name) && !name.includes(join('ui', 'theme')))
    .map(name => `${name} is global. Name it X.module.css.`)
  for (const file of files.filter(name => /\.tsx?$/.test(name))) {
    const code = readFileSync(file, 'utf8')
    for (const [, variable, path] of code.matchAll(/^import (\w+) from '(.+\.module\.css)'/gm)) {
      const module = modules.get(path.startsWith('@/') ? join('src', path.slice(2)) : join(dirname(file), path))
      for (const [, name] of code.matchAll(new RegExp(`\\b${variable}\\.(\\w+)`, 'g'))) {
        if (!module?.defined.has(name)) problems.push(`${file} uses the class ${name}, which ${path} does not have.`)
        module?.used.add(name)
      }
    }
  }
  for (const [file, { defined, used }] of modules) {
    for (const name of defined) if (!used.has(name)) problems.push(`${file} has the class ${name}, which nothing uses.`)
  }
  return problems
}
