/** Those who could have paid before. */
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

/** They have not, so it is the viewer's turn. */
export const TurnHasCome = ({ rank }: { rank: number | null }) => (
  <>
    <BiddersAbove rank={rank} /> telah gagal melakukan pembayaran, kini giliran kamu untuk melakukan pembayaran.
  </>
);
