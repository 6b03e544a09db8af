/*
 * Binds the short keys of the authored data to the fields of the incubator and its probability
 * entries, with the fields shared by rewards added last.
 */
#include "data/records/resources/reward_incubator_data.h"

namespace Zal {

void ProbabilityItem::Describe(Fields& fields) {
  fields("a", MinAmount);
  fields("max", MaxAmount);
  fields("step", AmountStep);
  fields("p", Probability);
  fields("r", Reward);
}

void RewardIncubatorData::Describe(Fields& fields) {
  fields("q", CardQuantity);
  fields("cul", Currency);
  fields("gel", Generator);
  fields("bge", BaseGenerator);
  fields("img", Image);
  fields("mdl", Model);
  RewardData::Describe(fields);
}

}  // namespace Zal
