// Offers something after a new arena or a new level, as the server says. Whoever lets an offer go is offered the next one with
// his next level; what is there only once doesn't come again. Main thread.
#pragma once
#include "commands/offers/offer_messages.h"
#include "core/singleton/component_singleton.h"

namespace Zal {

class ConditionalUpsellOfferManager : public ComponentSingleton<ConditionalUpsellOfferManager> {
 public:
  // The tutorial may hold back those after a new level.
  bool AreLevelUpOffersAllowed = true;

  void ParseServerResponse(const GetConditionalUpsell_Response& answer);
  // The one that a new level would bring him at the moment, or none.
  Ptr<ConditionalUpsellRawData> GetCurrentPlayerLevelUpConditionalOffer() const;

 private:
  using Offers = std::vector<Ptr<ConditionalUpsellRawData>>;

  void OnEnabled() override;
  void OnBattleArenaUnlocked() const;
  void OnPlayerLevelUp() const;
  void OfferThoseDue() const;

  Offers _battleArenaOffers;
  std::map<int32_t, Offers> _playerLevelUpOffers;  // by the level from which on each list counts
};

}  // namespace Zal
