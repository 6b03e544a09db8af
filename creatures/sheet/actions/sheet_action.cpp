#include "creatures/sheet/actions/sheet_action.h"

#include "base/values/text.h"
#include "core/util/number_text.h"
#include "core/util/percent.h"
#include "creatures/growth/up_sale.h"
#include "creatures/sheet/model/character_sheet_model.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/resources/resource_kinds.h"
#include "engine/interface/label.h"
#include "engine/interface/text.h"
#include "engine/interface/touches.h"
#include "events/creature_sheet_events.h"
#include "events/creature_upgrade_events.h"
#include "ui/shell/input_block.h"

namespace Zal {

namespace {

constexpr Engine::Colour READY, NOT_READY{1, 1, 1, 0.45f};

}  // namespace

void SheetAction::Describe(Engine::Fields& fields) {
  fields("_errorMessage", _errorMessage, Engine::LeftEmpty{});
}

void SheetAction::EnableSection(bool isShown) {
  Owner().SetActive(isShown);
  if (isShown) Refresh();
}

void SheetAction::Follow(Engine::Button& button) {
  _button = button;
  _listeners.Add(button.Clicked, [this] {
    if (!CharacterSheetModel::Instance().AskToLeaveConversion()) OnPressed();
  });
  _listeners.Add(EventDelegate::ActionButtonInteractionControl,
                 [this](bool isInteractable) { _button->SetInteractable(isInteractable); });
}

void SheetAction::SetLook(const std::string& label, bool isReady) {
  SetLabel(*_button, label);
  _button->Owner().Get<Engine::Image>()->Colour = isReady ? READY : NOT_READY;
}

std::string SheetAction::PriceText(int64_t price, int64_t fullPrice, int32_t percentage, int32_t currency) {
  const bool canPay = RunningGame::Current().ResourceAmount(currency) >= price;
  const std::string text =
      Orvex::Format(canPay ? "<sprite=2> {0}" : "<sprite=2> <color=#9E0D0D>{0}</color>", TextOfNumber(price));
  if (percentage < 1) return text;
  return text + Orvex::Format("  <size=30><color=#FFD45C>{0}</color> ({1})</size>", InPercent(-percentage),
                              TextOfNumber(fullPrice));
}

void SheetAction::TakeButtons() { EventDelegate::FireActionButtonInteractionControl(false); }
void SheetAction::ReleaseButtons() { EventDelegate::FireActionButtonInteractionControl(true); }

void SheetAction::LockSheet() {
  CharacterSheetModel& sheet = CharacterSheetModel::Instance();
  sheet.ActionBlock = InputBlock("Action of a creature's sheet");
  Engine::Touches::Of(sheet.GetWorld()).AllowsMany = false;
  EventDelegate::FireScrollEnabledEvent(false);
  EventDelegate::FireScrollToTopEvent();
}

bool SheetAction::OfferMore(int32_t resourceType, int64_t needed, const char* action) {
  const int64_t missing = needed - RunningGame::Current().ResourceAmount(resourceType);
  if (missing < 1) return false;
  UpSale::Offer(DataManager::Instance().GetResource<CurrencyResourceData>(resourceType), missing,
                {TrackingContextType::Lab, action});
  return true;
}

}  // namespace Zal
