#include "creatures/revive/popup_revive_creature.h"

#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "creatures/growth/up_sale.h"
#include "creatures/revive/popup_creature_revive_animations.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/resources/resource_type_data.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "engine/interface/layout_group.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/input_block.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

// What is wrong, or nothing.
const char* FindFault(const Parameters& parameters) {
  using Keys = PopupReviveCreature;
  const auto creatures = parameters.getParam(Keys::CREATURES);
  const auto cost = parameters.getParam(Keys::REVIVE_COST);
  if (creatures.empty()) return "Creature list is empty";
  if (parameters.getParam(Keys::END_TIMESTAMP) < RunningGame::Current().ServerTime())
    return "endTimestamp is less than current time";
  if (!cost) return parameters.getParam(Keys::IS_ISLE_OF_TRIALS) ? nullptr : "Revive cost is null";
  if (creatures.size() > 1) return "Cannot revive more than 1 creature when cost is not free.";
  if (parameters.getParam(Keys::NUMBER_OF_REVIVES_REMAINING) <= 0) return "no revives remaining";
  return nullptr;
}

}  // namespace

void PopupReviveCreature::OpenPopup(const Ptr<Parameters>& parameters) {
  const char* const fault = FindFault(*parameters);
  if (!fault) return PopupManager::Instance().Show(POPUP_ID, parameters);
  LogWrapper::LogError(std::string("PopupReviveCreature.ValidateParameters - ") + fault);
  LogWrapper::Log("Can't Open PopupReviveCreature, invalid parameters");
}

void PopupReviveCreature::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_eventTimer", _eventTimer);
  fields("_creaturesRoot", _creaturesRoot);
  fields("_revivesRemainingText", _revivesRemainingText);
  fields("_buyButton", _buyButton);
  fields("_freeReviveButton", _freeReviveButton);
  fields("_closeButton", _closeButton);
}

void PopupReviveCreature::ArrangeTemplate() { ReviveRows::Arrange(*_creaturesRoot); }

void PopupReviveCreature::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_REVIVE_TITLE"));
  SetLabel(*_freeReviveButton, Localize("IDS_REVIVE"));
  CloseOnClick(_closeButton);
  _listeners.Add(_buyButton->Button->Clicked, this, &PopupReviveCreature::OnBuyButtonPressed);
  _listeners.Add(_freeReviveButton->Clicked, [this] { Start(Revive()); });
}

void PopupReviveCreature::SetPopupParameters(const Parameters& parameters) {
  _creatures = parameters.getParam(CREATURES);
  _confirmAction = parameters.getParam(CONFIRMATION_ACTION);
  _reviveCost = parameters.getParam(REVIVE_COST);
  _numberOfRevivesRemaining = parameters.getParam(NUMBER_OF_REVIVES_REMAINING);
  _isOnIsle = parameters.getParam(IS_ISLE_OF_TRIALS);
  ReviveRows::Fill(*_creaturesRoot, _creatures);
  _eventTimer->SetPreTextLocId("IDS_EVENT_ENDS_IN");
  _eventTimer->NetTimer.SetEndTimestamp(parameters.getParam(END_TIMESTAMP));
  _eventTimer->StartTimer();
  ShowCost();
}

void PopupReviveCreature::ShowCost() {
  const bool isFree = !_reviveCost;
  _revivesRemainingText->Owner().SetActive(!isFree);
  _buyButton->Owner().SetActive(!isFree);
  _freeReviveButton->Owner().SetActive(isFree);
  if (isFree) return;
  _revivesRemainingText->SetText(
      Localize("IDS_BRAWL_REVIVE_POPUP_REVIVE_COUNT", {_numberOfRevivesRemaining}));
  _buyButton->Action = Localize("IDS_REVIVE");
  _buyButton->SetCost(_reviveCost, PriceLevel());
}

int32_t PopupReviveCreature::PriceLevel() const {
  return _creatures.front()->Data->Rarity()->OrderingPriority;
}

void PopupReviveCreature::OnBuyButtonPressed() {
  if (!_reviveCost) return;
  if (!_reviveCost->CanBuy(PriceLevel())) {
    const auto resource = _reviveCost->GetResourceTypeData();
    const bool isHardCash = resource && resource->TypeId == int32_t(SorvelResourceType::Hardcash);
    return UpSale::Offer(resource, _reviveCost->GetMissingAmount(PriceLevel()),
                         {.Context = _isOnIsle ? TrackingContextType::IOT : TrackingContextType::TTE,
                          .SubContext = isHardCash ? TrackingSubContextType::HardcashUpsell
                                                   : TrackingSubContextType::UpsellSoftcash,
                          .Popup = POPUP_ID,
                          .NextSubContext = TrackingSubContextType::HardcashUpsell});
  }
  Start(Revive());
}

// Nobody is seen alive before the server has said so.
Engine::Routine PopupReviveCreature::Revive() {
  if (!_confirmAction) co_return;
  const InputBlock wait("Creatures being revived");
  if (co_await _confirmAction(_creatures)) ShowRevival();
  ClosePopup();
}

void PopupReviveCreature::ShowRevival() const {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupCreatureReviveAnimations::CREATURES, _creatures);
  PopupManager::Instance().Show(PopupCreatureReviveAnimations::POPUP_ID, parameters);
}

}  // namespace Zal
