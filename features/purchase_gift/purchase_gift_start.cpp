#include "features/purchase_gift/purchase_gift_start.h"

#include "commands/framework/ask.h"
#include "commands/purchase_gift/purchase_gift_messages.h"
#include "data/framework/running_game.h"
#include "engine/device/device.h"
#include "events/reward_events.h"
#include "features/purchase_gift/purchase_gifts.h"
#include "store/offers/offer_moments.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void PurchaseGiftBootstrapModule::OnEnter() { DoneAfter(Ask(GetFtciSave_Request())); }

void PopupFtciState::Begin() {
  const bool isNews = PurchaseGifts::HasNews();
  const bool isSomethingToShow = isNews || (PurchaseGifts::IsTimeToOffer() && OfferMoments::MayOffer());
  // He may have opened something himself: what is new comes when he is done with it.
  if (!Engine::World::Current().Get<Engine::Device>().IsPlayerThere() ||
      PopupManager::Instance().IsPopupOpen() || !RunningGame::Current().IsTutorialComplete() ||
      !isSomethingToShow)
    return Done();
  DoneOn(EventDelegate::PopupFtciOfferDoneEvent);
  if (!isNews) OfferMoments::Remember();
  PurchaseGifts::Open();
}

}  // namespace Zal
