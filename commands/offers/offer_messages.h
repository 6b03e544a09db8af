// What client and server say to one another about offers that open by themselves: those after a new arena or level, and
// those that fit what the player does.
#pragma once
#include "commands/framework/messages.h"
#include "data/records/store/conditional_upsell_data.h"

namespace Zal {

class GetConditionalUpsell_Response : public Command_Response_OptionalResults {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<ConditionalUpsellRawData>> ConditionalUpsellBattleArena;
  // Records with the offers after new levels.
  std::vector<std::string> ConditionalUpsellPlayerLevelUp;
};
class GetConditionalUpsell_Request : public SfcRequestFor<GetConditionalUpsell_Response> {};

// All times are in milliseconds since 1970.
struct ContextualOfferState {
  void Describe(Fields& fields);
  int64_t ResetTimestamp = 0;  // from then on, it may be shown again
  int64_t ShopTimestamp = 0;   // until then, it is in the store
  bool Queued = false;
  bool Inactive = false;  // it isn't shown again at all
};

// PlayerSave::Instance().Get<ContextualOffersSave>()
class ContextualOffersSave : public Engine::Object {
 public:
  void Describe(Fields& fields) override;
  bool MayShow(const std::string& offerGuid, int64_t now) const;
  // The items of offers that he has seen, and can still find there.
  std::vector<std::string> ItemsInStore(int64_t now) const;
  // He has bought it.
  void TakeFromStore(const std::string& itemGuid);

  int64_t GlobalCooldown = 0;  // before, none is shown
  std::map<std::string, ContextualOfferState> OfferStates;
};

class GetContextualOffersSave_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<ContextualOffersSave> Save;
};
class GetContextualOffersSave_Request : public SfcRequestFor<GetContextualOffersSave_Response> {};

// He sees this one now.
class ContextualOfferTriggered_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<ContextualOffersSave> Save;
};
class ContextualOfferTriggered_Request : public OperationRequest<ContextualOfferTriggered_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string ContextualOfferGuid;
};

// For developers: the next offer may come at once, or those that he has seen may come again.
class CheatContextualOffers_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<ContextualOffersSave> Save;
};
class CheatContextualOffers_Request : public SfcRequestFor<CheatContextualOffers_Response> {
 public:
  void Describe(Fields& fields) override;
  bool ResetGlobalCooldown = false, ResetAllOffers = false;
};

}  // namespace Zal
