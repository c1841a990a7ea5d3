/*
 * Shows a fixed table of activities with the points they bring or cost, followed by the terms of
 * the membership. The rows are written here and don't come from the server, so a change of the
 * rules has to be made in this list as well.
 */
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { MembershipTerms } from "./widget/MembershipTerms";

/**
 * The points are texts with their sign, and the sign picks the color: "-15" is shown as a loss,
 * and anything without a leading minus, such as "+100", as a gain. The activity's text is also the
 * key of its row, so it must be unique.
 */
const activities = [
  ["Akun Baru", "+100"],
  ["Transaksi Pembelian Berhasil @ Rp1.000", "+1"],
  ["Transaksi Penjualan Berhasil @ Rp1.000", "+1"],
  ["Komplain Tidak Bayar Denda", "-15"],
  ["Melanggar T&C Diskusi", "-5"],
  ["Batalkan Pesanan", "-5"],
  ["Report Diskusi", "-2"],
] as const;

/** Explains how members win and lose points. */
export default function PointsGuideView() {
  return (
    <>
      <AppTopBar title="Cara Dapatkan Poin" />
      <div className="flex flex-1 flex-col gap-24 overflow-y-auto px-16 pt-8 pb-16">
        <table className="w-full text-12 leading-135">
          <thead className="text-left font-semibold text-grey">
            <tr>
              <th className="pb-8">Activity</th>
              <th className="w-1/5 pb-8 text-right">Points</th>
            </tr>
          </thead>
          <tbody>
            {activities.map(([activity, points]) => (
              <tr key={activity} className="border-line border-b">
                <td className="py-12 font-medium">{activity}</td>
                <td
                  className={`py-12 text-right font-semibold ${points.startsWith("-") ? "text-danger" : "text-success"}`}
                >
                  {points}
                </td>
              </tr>
            ))}
          </tbody>
        </table>
        <MembershipTerms />
      </div>
    </>
  );
}
