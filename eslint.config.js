/*
 * Sets the lint rules, above all those that keep the source folders in layers. floor builds one
 * entry per layer, refusing imports from the layers above it, and the areas that every user loads
 * get a stricter entry of their own. Syntax selectors further keep the environment, the clock and
 * localStorage behind the single files that may touch them.
 */
import vue from 'eslint-plugin-vue'
import ts from 'typescript-eslint'

/** Each floor may use the floors before it, never those after it. */
const floors = ['theme', 'platform', 'core', 'kit', 'shell', 'features']

/**
 * A path here matches the whole import name only, so 'vant' is refused while 'vant/es/swipe'
 * passes. The three controls that are refused by folder are added from the list.
 */
const vant = [
  { name: 'vant', message: "Import a control by its folder, 'vant/es/swipe': else it comes with every other." },
  ...['toast', 'dialog', 'notify'].map((control) => ({
    name: `vant/es/${control}`,
    message: 'These draw outside the page: use toast, showLoading and ask.',
  })),
]
/** Every user loads these areas and the floors below: the table of all pictures would weigh on them. */
const everyday = ['sign-in', 'home', 'workbench', 'messages', 'mine'].map((area) => `features/${area}`)
const pictureTable = { regex: '(^|/)assetTable(\\.ts)?$', message: 'Import the picture by its file.' }

/**
 * name gives the place in the order and folder the files concerned. For 'core' the floors above
 * are kit, shell and features: '@/kit/x' and '../kit/x' are refused, '@/platform/x' passes.
 * 'features' is the last and has none above it.
 */
const floor = (name, folder = name) => {
  const above = floors.slice(floors.indexOf(name) + 1).join('|')
  const patterns = [
    { regex: '^(@|(\\.\\./)+)/?(routes|main)$', message: 'Open pages by their route.' },
    { regex: '^(@/|(\\.\\./)+)features/.*Page\\.vue$', message: 'Open pages by their route.' },
  ]
  if (above) patterns.push({ regex: `^(@/|(\\.\\./)+)(${above})(/|$)`, message: `"${name}" lies below it.` })
  // Only the entry for features as a whole may import the picture table; an everyday area such as
  // features/home has another folder name and is refused it.
  if (folder !== 'features') patterns.push(pictureTable)
  // The entry carries the complete list, because a later entry for the same file replaces this
  // rule's options and does not add to them.
  return {
    files: [`src/${folder}/**/*.{ts,vue}`],
    rules: { 'no-restricted-imports': ['error', { paths: vant, patterns }] },
  }
}

const only = (selector, message) => ({ selector, message })
const environment = only(
  "MemberExpression[object.type='MetaProperty'][property.name='env']",
  'Only settings.ts reads it.',
)
/**
 * Only a Date without arguments reads the present time, so new Date(value) stays allowed.
 */
const time = [
  only("NewExpression[callee.name='Date'][arguments.length=0]", 'Ask clock.now().'),
  only("CallExpression[callee.object.name='Date'][callee.property.name='now']", 'Ask clock.now().'),
]
const store = only("Identifier[name='localStorage']", 'Use platform/storage.')

/**
 * Order counts: where two entries set the same rule for a file, the later wins. The everyday areas
 * must therefore follow the floors, or the looser entry for features would undo theirs.
 */
export default ts.config(
  { ignores: ['dist', 'build', '.cache'] },
  ts.configs.recommended,
  vue.configs['flat/recommended'],
  {
    files: ['**/*.vue'],
    languageOptions: { parserOptions: { parser: ts.parser } },
  },
  {
    rules: {
      // how code is laid out is Prettier's matter
      'vue/max-attributes-per-line': 'off',
      'vue/singleline-html-element-content-newline': 'off',
      'vue/multiline-html-element-content-newline': 'off',
      'vue/html-self-closing': 'off',
      'vue/html-indent': 'off',
      'vue/html-closing-bracket-newline': 'off',
      'vue/attributes-order': 'off',
      // a property that may be left out is typed so
      'vue/require-default-prop': 'off',
      'vue/multi-word-component-names': 'off',
      'vue/no-v-html': 'error',
      '@typescript-eslint/no-empty-object-type': ['error', { allowInterfaces: 'with-single-extends' }],
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', varsIgnorePattern: '^_' }],
      'no-console': ['error', { allow: ['info', 'warn', 'error'] }],
    },
  },
  ...floors.map((name) => floor(name)),
  ...everyday.map((folder) => floor('features', folder)),
  { files: ['src/*.{ts,vue}'], rules: { 'no-restricted-imports': ['error', { patterns: [pictureTable] }] } },
  {
    files: ['src/**/*.{ts,vue}'],
    ignores: ['src/settings.ts', 'src/platform/storage.ts', 'src/core/clock.ts', '**/*.test.ts'],
    rules: { 'no-restricted-syntax': ['error', environment, store, ...time] },
  },
)
