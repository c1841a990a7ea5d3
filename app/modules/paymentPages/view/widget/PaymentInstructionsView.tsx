/*
 * Shows the ways to pay a bank's virtual account as sections that open and close. The browser's
 * own details element keeps track of which are open, so there is no React state, and several can
 * be open together. The texts are built from the account number on each render.
 */
import ArrowIcon from "icon:caret-down";
import { settings } from "@/core/settings";

/** Explains how to transfer the money: at an ATM, in the bank's app, on its website or in one of its offices. */
export function PaymentInstructionsView({ accountNumber }: { accountNumber: string }) {
  // Titles and steps are also the React keys: titles must differ from each other, and so must the
  // steps within one section. A step without text gets no number, but still counts, so a step
  // after it would skip a number.
  return (
    <div className="flex flex-col pt-8">
      <h2 className="mb-16 font-medium text-14">Cara Pembayaran</h2>
      {instructions(accountNumber).map(({ title, steps }) => (
        <details key={title} className="group border-line border-b last:border-b-0">
          <summary className="flex min-h-48 cursor-pointer list-none items-center justify-between font-medium text-14">
            {title}
            <ArrowIcon className="size-18 transition-transform group-open:rotate-180" />
          </summary>
          <ol className="flex flex-col gap-4 px-8 pb-12 text-14 leading-135">
            {steps.map((step, index) => (
              <li key={step} className="flex gap-4">
                <span>{step && `${index + 1}.`}</span>
                {step}
              </li>
            ))}
          </ol>
        </details>
      ))}
    </div>
  );
}

function instructions(accountNumber: string) {
  // The middle part of a sentence, which three of the sections put after "5 angka" or similar
  // words. The company code is the first five characters of the account number, and the whole
  // number follows as the example: 1234508111 gives 12345 and then 1234508111. A change of wording
  // here must fit all three sentences.
  const velunda = `kode perusahaan untuk Velunda (${accountNumber.slice(0, 5)}) dan Nomor HP yang terdaftar di akun Velunda Anda (Contoh: ${accountNumber})`;
  // Shared by the ATM and the internet banking steps, which both have a page to confirm the bill.
  const checkBill =
    "Di halaman konfirmasi, pastikan detil pembayaran sudah sesuai seperti Nomor VA, Nama, Perusahaan/Produk dan Total Tagihan";
  // The sections appear in this order. The one for the bank's office is the only one without the
  // account number.
  return [
    {
      title: "ATM BCA",
      steps: [
        "Masukkan Kartu ATM BCA & PIN",
        "Pilih menu Transaksi Lainnya > Transfer > ke Rekening BCA Virtual Account",
        `Masukkan 5 angka ${velunda}`,
        checkBill,
        "Masukkan Jumlah Transfer sesuai dengan Total Tagihan",
        "Ikuti instruksi untuk menyelesaikan transaksi",
        "Simpan struk transaksi sebagai bukti pembayaran",
      ],
    },
    {
      title: "BCA Mobile (m-BCA)",
      steps: [
        "Lakukan log in pada aplikasi BCA Mobile",
        "Pilih menu m-BCA, kemudian masukkan kode akses m-BCA",
        "Pilih m-Transfer > BCA Virtual Account",
        `Pilih dari Daftar Transfer, atau masukkan 5 angka ${velunda}`,
        "Masukkan pin m-BCA",
        "Pembayaran selesai. Simpan notifikasi yang muncul sebagai bukti pembayaran",
        "",
      ],
    },
    {
      title: "Internet Banking BCA",
      steps: [
        `Login pada alamat internet Banking BCA (${settings.internetBankingUrl})`,
        "Pilih menu Pembayaran Tagihan > Pembayaran > BCA Virtual Account",
        `Pada kolom kode bayar, masukkan 5 anga ${velunda}`,
        checkBill,
        "Masukkan password dan mToken",
        "Cetak/simpan struk pembayaran BCA Virtual Account sebagai bukti pembayaran",
      ],
    },
    {
      title: "Kantor Bank BCA",
      steps: [
        "Ambil nomor antrian transaksi Teller dan isi slip setoran",
        "Serahkan slip dan jumlah setoran kepada Teller BCA",
        "Teller BCA akan melakukan validasi transaksi",
        "Simpan slip setoran hasil validasi sebagai bukti pemabayran",
      ],
    },
  ];
}
