// Whether an offer fits what the player does: where he comes from or goes to, what he looked at there, and who he is.
#pragma once
#include "data/records/store/contextual_offer_data.h"

namespace Zal {

// What he has done with the creature of the sheet, or in the store, since he went there.
struct OfferSituation {
  TriggerType Way = TriggerType::OnEnter;
  Ptr<CreatureStaticData> Creature = {};  // none for the store
  bool HasEvolved = false, HasFused = false;
  int32_t InspectedPrice = 0;  // of what he last looked at for real money, in dollars
};

bool Fits(const ContextualOfferData& offer, const OfferSituation& situation);

}  // namespace Zal
