/** A PDF document of one line a row, each list a page; like many invoices it names its Chinese font without carrying it. */
export function pdf(pages: string[][]) {
  // The font's encoding reads two bytes a character, high byte first, hence the swap: 中 becomes
  // 4e2d.
  const hex = (text: string) => Buffer.from(text, 'utf16le').swap16().toString('hex')
  const write = (lines: string[]) => `BT /F 16 Tf 60 760 Td 28 TL ${lines.map((l) => `<${hex(l)}> Tj T*`).join(' ')} ET`
  const font = '/Type /Font /Subtype /Type0 /BaseFont /STSong-Light /Encoding /UniGB-UCS2-H /DescendantFonts [4 0 R]'
  const glyphs = '/Type /Font /Subtype /CIDFontType0 /BaseFont /STSong-Light /DW 1000'
  const looks = '/Flags 4 /FontBBox [0 -200 1000 900] /ItalicAngle 0 /Ascent 880 /Descent -120 /CapHeight 880 /StemV 80'
  // Objects 1 to 5 are shared and each page takes two: the first is 6 with its content in 7, the
  // second 8 with 9.
  const idOf = (page: number) => 6 + 2 * page
  // An object's number is its place in this list plus one, so moving an entry breaks the
  // references written as "3 0 R".
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    `<< /Type /Pages /Count ${pages.length} /Kids [${pages.map((_, i) => `${idOf(i)} 0 R`).join(' ')}] >>`,
    `<< ${font} >>`,
    `<< ${glyphs} /FontDescriptor 5 0 R /CIDSystemInfo << /Registry (Adobe) /Ordering (GB1) /Supplement 2 >> >>`,
    `<< /Type /FontDescriptor /FontName /STSong-Light ${looks} >>`,
    ...pages.flatMap((lines, i) => [
      `<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Resources << /Font << /F 3 0 R >> >> /Contents ${idOf(i) + 1} 0 R >>`,
      `<< /Length ${write(lines).length} >>\nstream\n${write(lines)}\nendstream`,
    ]),
  ]
  let text = '%PDF-1.4\n'
  const places = objects.map((object, i) => {
    // Taken before the object is added, this is its byte offset; characters count as bytes because
    // all text is written as ASCII hex.
    const place = text.length
    text += `${i + 1} 0 obj\n${object}\nendobj\n`
    // A table entry must be exactly 20 bytes, so the space before the line break counts.
    return `${String(place).padStart(10, '0')} 00000 n \n`
  })
  const table = `xref\n0 ${places.length + 1}\n0000000000 65535 f \n${places.join('')}`
  return `${text}${table}trailer\n<< /Size ${places.length + 1} /Root 1 0 R >>\nstartxref\n${text.length}\n%%EOF`
}
