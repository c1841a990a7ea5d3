/** Names the bidders who may pay before the bidder at this rank. */
export function BiddersAbove({ rank }: { rank: number | null }) {
  return (
    <>
      <b className="font-semibold">Bidder Rank #1</b>
      {rank === 3 && (
        <>
          {" "}
          dan <b className="font-semibold">Rank #2</b>
        </>
      )}
    </>
  );
}

/** Says that the higher bidders have not paid, and that it is now the member's turn to pay. */
export const TurnHasCome = ({ rank }: { rank: number | null }) => (
  <>
    <BiddersAbove rank={rank} /> telah gagal melakukan pembayaran, kini giliran kamu untuk melakukan pembayaran.
  </>
);
