/** Shown to members before they close their account for good. */
export const closeAccountConsequences = [
  "Email dan Nomor HP yang sudah terdaftar dan tidak bisa digunakan untuk akun Velunda lainnya.",
  "Beberapa data terkait transaksi dapat disimpan oleh Velunda berdasarkan ketentuan peraturan perundang-undangan.",
  "Akun Pembeli dan Penjual akan ditutup secara permanen.",
  "Saldo yang tersisa di Velunda tidak akan bisa ditarik kembali. Pastikan tidak ada saldo tersisa sebelum menutup akun.",
];
