#include "commands/offers/offer_messages.h"

#include "commands/framework/command_ids.h"
#include "data/framework/link.h"
#include "data/records/store/contextual_offer_data.h"
#include "engine/core/contains.h"

namespace Zal {

namespace {

const SfcCommand<GetConditionalUpsell_Request> GET_CONDITIONAL(CommandIds::GET_CONDITIONAL_UPSELLS);
const SfcCommand<GetContextualOffersSave_Request> GET_CONTEXTUAL(CommandIds::GET_CONTEXTUAL_OFFERS_SAVE);
const SfcCommand<ContextualOfferTriggered_Request> TRIGGERED(CommandIds::CONTEXTUAL_OFFER_TRIGGERED);
const SfcCommand<CheatContextualOffers_Request> CHEAT(CommandIds::CHEAT_CONTEXTUAL_OFFER);

}  // namespace

void GetConditionalUpsell_Response::Describe(Fields& fields) {
  fields("cuba", ConditionalUpsellBattleArena, Optional{});
  fields("cupllu", ConditionalUpsellPlayerLevelUp, Optional{});
  Command_Response_OptionalResults::Describe(fields);
}

void ContextualOfferState::Describe(Fields& fields) {
  fields("rt", ResetTimestamp, Optional{});
  fields("st", ShopTimestamp, Optional{});
  fields("q", Queued, Optional{});
  fields("i", Inactive, Optional{});
}

void ContextualOffersSave::Describe(Fields& fields) {
  fields("gcd", GlobalCooldown, Optional{});
  fields("off", OfferStates, Optional{});
}

bool ContextualOffersSave::MayShow(const std::string& offerGuid, int64_t now) const {
  const auto state = OfferStates.find(offerGuid);
  return now >= GlobalCooldown &&
         (state == OfferStates.end() || (now >= state->second.ResetTimestamp && !state->second.Inactive));
}

void GetContextualOffersSave_Response::Describe(Fields& fields) {
  fields("coff", Save, Optional{});
  Command_Response_Results::Describe(fields);
}

void ContextualOfferTriggered_Response::Describe(Fields& fields) {
  fields("cous", Save, Optional{});
  Command_Response_Results::Describe(fields);
}

void ContextualOfferTriggered_Request::Describe(Fields& fields) {
  fields("cog", ContextualOfferGuid, Optional{});
  OperationRequest::Describe(fields);
}

void CheatContextualOffers_Response::Describe(Fields& fields) {
  fields("coff", Save, Optional{});
  Command_Response_Results::Describe(fields);
}

void CheatContextualOffers_Request::Describe(Fields& fields) {
  fields("rgcd", ResetGlobalCooldown, Optional{});
  fields("rao", ResetAllOffers, Optional{});
  SfcRequestFor::Describe(fields);
}

std::vector<std::string> ContextualOffersSave::ItemsInStore(int64_t now) const {
  std::vector<std::string> items;
  for (const auto& [guid, state] : OfferStates) {
    const auto offer =
        now < state.ShopTimestamp ? DataLink<ContextualOfferData>(guid).GetNoWarning() : nullptr;
    if (!offer) continue;
    for (const auto& item : offer->Rewards)
      if (!Engine::Contains(items, item.Guid)) items.push_back(item.Guid);
  }
  return items;
}

void ContextualOffersSave::TakeFromStore(const std::string& itemGuid) {
  for (auto& [guid, state] : OfferStates) {
    const auto offer = DataLink<ContextualOfferData>(guid).GetNoWarning();
    if (offer && offer->Sells(itemGuid)) state.ShopTimestamp = 0;
  }
}

}  // namespace Zal
