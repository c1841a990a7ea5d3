/*
 * Builds the wallet page from the balance card and one history list for each filter, and keeps
 * track of the open tab. The balance lives in the profile, so the profile is renewed when the page
 * opens, on renewal and when a list is pulled down.
 */
import { useEffect, useState } from "react";
import { renewProfile } from "@/modules/profile/profile.bloc";
import { AppTopBar } from "@/ui/bars/AppTopBar";
import { CollapsingTabs } from "@/ui/bars/CollapsingTabs";
import { useRenewal } from "@/ui/loading/useRenewal";
import type { BalanceHistoryFilter } from "../withdraw.model";
import { BalanceCard } from "./widget/BalanceCard";
import { BalanceHistory } from "./widget/BalanceHistory";

/**
 * Matched to the labels by position: index 1 is "sale" and "Penjualan". Add, remove or move
 * entries in both arrays together.
 */
const filters: readonly BalanceHistoryFilter[] = ["all", "sale", "refund", "event"];
const labels = ["Semua", "Penjualan", "Refund", "Event"];

/** The member's wallet, with its balance and its history. */
export default function BalanceView() {
  const [index, setIndex] = useState(0);
  // the profile contains the balance
  useEffect(() => void renewProfile(), []);
  useRenewal(renewProfile);
  return (
    <>
      <AppTopBar title="Withdraw" />
      <CollapsingTabs
        head={
          <>
            <BalanceCard />
            <h2 className="px-16 pt-16 pb-8 font-semibold text-14">Riwayat Transaksi</h2>
          </>
        }
        labels={labels}
        index={index}
        onChange={setIndex}
        color="brand"
      >
        {filters.map((filter) => (
          <BalanceHistory key={filter} filter={filter} onRefresh={renewProfile} />
        ))}
      </CollapsingTabs>
    </>
  );
}
