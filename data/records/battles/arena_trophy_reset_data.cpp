/*
 * Lists the numbers of each kind of trophy reset under short keys; the derived types add their own
 * and then call the base for the threshold and the ceiling.
 */
#include "data/records/battles/arena_trophy_reset_data.h"

namespace Zal {

void ArenaTrophyResetData::Describe(Fields& fields) {
  fields("rth", ResetThreshold);
  fields("rce", ResetCelling);
}

void ArenaTrophyResetByAddition::Describe(Fields& fields) {
  fields("af", AdditionFactor);
  ArenaTrophyResetData::Describe(fields);
}

void ArenaTrophyResetByDivision::Describe(Fields& fields) {
  fields("df", DivisionFactor);
  ArenaTrophyResetData::Describe(fields);
}

void ArenaTrophyResetByMultiplication::Describe(Fields& fields) {
  fields("mf", MultiplyFactor);
  ArenaTrophyResetData::Describe(fields);
}

// The only kind with two numbers of its own.
void ArenaTrophyResetBySubtraction::Describe(Fields& fields) {
  fields("sf", SubtractionFactor);
  fields("fl", Floor);
  ArenaTrophyResetData::Describe(fields);
}

}  // namespace Zal
