// What remains of a player's trophies when a season ends. The server computes it; the client holds the
// numbers.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct ArenaTrophyResetData : Record {
  int64_t ResetThreshold = 0;  // fewer trophies stay as they are
  int64_t ResetCelling = 0;    // more are cut to it; 0 for none

  void Describe(Fields& fields) override;
};

// The factor is added.
struct ArenaTrophyResetByAddition : ArenaTrophyResetData {
  int32_t AdditionFactor = 0;

  void Describe(Fields& fields) override;
};

// Divides what is above the threshold.
struct ArenaTrophyResetByDivision : ArenaTrophyResetData {
  float DivisionFactor = 0;

  void Describe(Fields& fields) override;
};

// Multiplies what is above the threshold.
struct ArenaTrophyResetByMultiplication : ArenaTrophyResetData {
  float MultiplyFactor = 0;

  void Describe(Fields& fields) override;
};

struct ArenaTrophyResetBySubtraction : ArenaTrophyResetData {
  int32_t SubtractionFactor = 0;
  int32_t Floor = 0;  // the least that remains

  void Describe(Fields& fields) override;
};

}  // namespace Zal
