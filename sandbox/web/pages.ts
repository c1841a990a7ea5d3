/**
 * Holds the text of the help pages as plain data, so a new page or section needs no new code.
 * `website` walks the record once while it builds the site and registers a route for each key,
 * which makes `faq` reachable at /faq. `document` then writes the sections in array order and
 * turns their ids into anchors: the section `tikung` of `terms` becomes a heading that a link
 * ending in terms#tikung jumps to. Keys and ids therefore work as addresses, and renaming one
 * breaks the links to it, while titles and texts can change freely.
 */
interface Page {
  /**
   * Appears twice on the finished page, as the main heading and, with the site's name added, as
   * the title of the browser window.
   */
  title: string;
  /**
   * An id must be unique within its page, because a browser jumps to the first element that has
   * it. The text becomes a single paragraph and is escaped on the way, so markup written here
   * would show up as literal characters.
   */
  sections: { id: string; title: string; text: string }[];
}

/** The help pages by their path. The app links to some of their sections. */
export const pages: Record<string, Page> = {
  terms: {
    title: "Syarat dan Ketentuan",
    sections: [
      {
        id: "umum",
        title: "Umum",
        text: "Dengan memakai Velunda, kamu setuju untuk bertransaksi dengan jujur dan menjaga kerahasiaan akunmu.",
      },
      {
        id: "akun-pengguna",
        title: "Akun Pengguna",
        text: "Satu orang memiliki satu akun, dengan data yang benar. Akun Velunda tidak boleh dipinjamkan atau dijual.",
      },
      {
        id: "membership",
        title: "Membership",
        text: "Poin didapat dari transaksi yang selesai dan menentukan tingkat membership kamu.",
      },
      {
        id: "diskusi",
        title: "Diskusi",
        text: "Bertanyalah dengan sopan dan hanya tentang barangnya. Nomor HP dan link ke luar Velunda dihapus.",
      },
      {
        id: "penjualan",
        title: "Penjualan",
        text: "Barang yang laku dikirim dalam 48 jam. Barang yang terjual di tempat lain segera ditandai laku, dan harga yang sudah disetujui tidak bisa dinaikkan.",
      },
      {
        id: "sanksi",
        title: "Sanksi",
        text: "Akun yang membatalkan pesanan secara sepihak, tidak menerima pesanan, atau bertransaksi di luar Velunda bisa dibekukan.",
      },
      {
        id: "tikung",
        title: "Tikung Barang",
        text: "Barang yang baru terjual bisa ditikung selama waktu yang tertera. Penawar tertinggi mendapat giliran membayar lebih dulu. Bid di satu barang hanya bisa dibatalkan tiga kali.",
      },
      {
        id: "komplain",
        title: "Komplain",
        text: "Barang yang tidak sesuai deskripsi bisa dikomplain sebelum pesanan diselesaikan. Dana ditahan sampai komplain selesai.",
      },
    ],
  },
  privacy: {
    title: "Kebijakan Privasi",
    sections: [
      {
        id: "data",
        title: "Data yang kami simpan",
        text: "Kami menyimpan data akun, alamat, dan riwayat transaksi agar pesananmu sampai dengan benar.",
      },
      {
        id: "hak",
        title: "Hak kamu",
        text: "Kamu bisa mengganti data di halaman profil dan meminta akun ditutup kapan saja.",
      },
    ],
  },
  faq: {
    title: "FAQ",
    sections: [
      {
        id: "aman",
        title: "Apakah bertransaksi di Velunda aman?",
        text: "Ya. Uang pembeli kami tahan sampai barang diterima dengan baik.",
      },
      {
        id: "biaya",
        title: "Berapa fee menjual barang?",
        text: "Fee dihitung dari harga barang dan terlihat sebelum kamu upload produk.",
      },
      {
        id: "pin",
        title: "Saya lupa PIN, bagaimana?",
        text: "Pilih “Lupa Kode PIN?” di halaman PIN, lalu ikuti petunjuk yang dikirim ke email kamu.",
      },
    ],
  },
  "security-guidelines": {
    title: "Panduan Keamanan",
    sections: [
      {
        id: "otp",
        title: "Jaga kode dan PIN",
        text: "Velunda tidak pernah meminta kode verifikasi, password, atau PIN kamu.",
      },
      {
        id: "transaksi",
        title: "Bertransaksi di dalam aplikasi",
        text: "Tolak ajakan membayar di luar Velunda. Transaksi di luar aplikasi tidak kami lindungi.",
      },
    ],
  },
};
