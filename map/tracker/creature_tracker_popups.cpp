#include "map/tracker/creature_tracker_popups.h"

#include "commands/map/creature_tracker.h"
#include "core/util/localize.h"
#include "creatures/growth/up_sale.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/creature_tracker_config.h"
#include "ui/popups/generic/purchase_cover.h"

namespace Zal {

using Engine::New;

// --- What it is

void PopupCreatureTrackerInfo::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_okButton", _okButton);
}

void PopupCreatureTrackerInfo::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_TRACKER_INFO_TITLE"));
  _message->SetText(Localize("IDS_TRACKER_INFO_DESC"));
  SetLabel(*_okButton, Localize("IDS_CONTINUE"));
  CloseOnClick(_okButton);
}

// --- Who left it

void CreatureCardWithName::Describe(Fields& fields) {
  fields("_portrait", _portrait);
  fields("_name", _name);
}

void CreatureCardWithName::SetCreature(const Creature& creature) {
  _portrait->ShowCreature(*creature.Data);
  _name->SetText(Localize(creature.Data->LocalizedKeyName));
}

void PopupCreatureTrackerRemoved::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_creatureCards", _creatureCards, Engine::Count{4});
  fields("_okButton", _okButton);
}

void PopupCreatureTrackerRemoved::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_TRACKER_REMOVED_TITLE"));
  _message->SetText(Localize("IDS_TRACKER_REMOVED_DESC"));
  SetLabel(*_okButton, Localize("IDS_CONTINUE"));
  CloseOnClick(_okButton);
}

void PopupCreatureTrackerRemoved::SetPopupParameters(const Parameters& parameters) {
  const auto creatures = parameters.getParam(CREATURES);
  for (size_t i = 0; i < _creatureCards.size(); i++) {
    _creatureCards[i]->Owner().SetActive(i < creatures.size());
    if (i < creatures.size()) _creatureCards[i]->SetCreature(*creatures[i]);
  }
}

// --- Buying a slot

void PopupCreatureTrackerUnlock::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_buyButton", _buyButton);
  fields("_closeButton", _closeButton);
}

void PopupCreatureTrackerUnlock::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_TRACKER_SLOT_TITLE"));
  _message->SetText(Localize("IDS_TRACKER_SLOT_DESC"));
  CloseOnClick(_closeButton);
  CloseOnClick(_buyButton->Button, [this] { Buy(); });
}

void PopupCreatureTrackerUnlock::SetPopupParameters(const Parameters& parameters) {
  _slotIndex = parameters.getParam(SLOT_INDEX);
  _buyButton->SetPrice(parameters.getParam(BUTTON_TEXT), parameters.getParam(CAN_PAY));
}

void PopupCreatureTrackerUnlock::Buy() const {
  const auto config = GetConfiguration<CreatureTrackerConfig>();
  const auto place = static_cast<size_t>(_slotIndex);
  if (!config || place >= config->CreatureTrackerSlots.size()) return;
  if (!UpSale::CanPayOrOffer({config->CreatureTrackerSlots[place].UnlockCost},
                             {TrackingContextType::BattlePass, TrackingSubContextType::UpsellBattlePassStep}))
    return;
  PurchaseTrackerSlot_Request request;
  request.SlotIndex = _slotIndex;
  BuyCovered(request).Forget();
}

}  // namespace Zal
