/** What only the sandbox's build and the development server have: a simulated phone, and handles for tests. */
import './platform/pages/handles'
import './platform/simulator'
import './shell/start/handles'
