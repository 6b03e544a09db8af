// DNA that the player no longer needs, and what he gets for it.
#pragma once
#include "commands/recycling/recycling_save.h"
#include "commands/rewards/reward_answer.h"

namespace Zal {

// By species
using DnaInTank = std::unordered_map<std::string, int32_t>;

class RecyclingSave_Response : public Reward_Response {
 public:
  void Describe(Fields& fields) override;
  std::optional<RecyclingSave> Save;
};

class Recycling_Response : public RecyclingSave_Response {};

class Recycling_Request : public CriticalRequest<Recycling_Response> {
 public:
  void Describe(Fields& fields) override;
  Zal::DnaInTank DnaInTank;
};

class GetRecyclingSave_Response : public RecyclingSave_Response {};
class GetRecyclingSave_Request : public SfcRequestFor<GetRecyclingSave_Response> {};

// One more for today.
class BuyExtraRecycling_Response : public RecyclingSave_Response {};
class BuyExtraRecycling_Request : public CriticalRequest<BuyExtraRecycling_Response> {};

// The player knows what recycling, or prestige, is.
class SetHasSeenRecyclingPopup_Response : public Command_Response_Results {};
class SetHasSeenRecyclingPopup_Request : public SfcRequestFor<SetHasSeenRecyclingPopup_Response> {};

class SetHasSeenPrestigePopup_Response : public Command_Response_Results {};
class SetHasSeenPrestigePopup_Request : public SfcRequestFor<SetHasSeenPrestigePopup_Response> {};

}  // namespace Zal
