// Invoices for the package's fees have no backend yet: their pages show these samples, and no menu leads to them.

export const paidOrders = ['2', '1', '2'].map((status) => ({
  title: 'Solvenna月卡',
  limit: '2024.07.03-2024.08.03',
  successTime: '2024.07.03',
  price: '25',
  status,
}))

export const invoiceRecords = [
  { title: 'Solvenna', time: '2022.05.01', status: 1, price: '25' },
  { title: 'Solvenna这是名称超长情况名称文案文案文案文案', time: '2022.05.01', status: 2, price: '35' },
  { title: 'Solvenna', time: '2022.05.01', status: 3, price: '45' },
]

export type ServiceInvoiceForm = Partial<
  Record<
    | ('issuePrice' | 'invoiceType' | 'orderNumber' | 'invoiceHeadr' | 'invoiceIdentification')
    | ('email' | 'phone' | 'mobilePhone' | 'openBank' | 'bankCard' | 'remark'),
    string
  >
>

export const sampleInvoice: ServiceInvoiceForm = {
  issuePrice: '313',
  invoiceType: '电子专用发票',
  orderNumber: '121212',
}
