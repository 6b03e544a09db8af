#include "social/gifts/popup_request_donation.h"

#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/quantity.h"
#include "data/records/resources/resource_kinds.h"
#include "events/analytics_events.h"
#include "session/player/player_save.h"
#include "social/gifts/social_gift_manager.h"
#include "ui/button_click_parameters.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/input_block.h"

namespace Zal {

using Engine::New;
using Engine::Ptr;

namespace {

int64_t DnaOf(const Creature& creature) {
  const auto dna = creature.Data ? creature.Data->DnaResourceData.GetNoWarning() : nullptr;
  return dna ? dna->TypeId : 0;
}

// Who may ask for a weekly kind may ask for a daily one instead.
bool IsOffered(const Creature& creature, SocialGiftType type) {
  const auto config = DataManager::Instance().Data.SocialGiftingConfig.Get();
  const SocialGiftType its =
      config ? config->GetGiftRequestTypeForResouce(DnaOf(creature)) : SocialGiftType::Invalid;
  return its == SocialGiftType::DailyGift || (its != SocialGiftType::Invalid && its == type);
}

}  // namespace

void PopupRequestDonation::Open(SocialGiftType type) {
  const auto parameters = New<Parameters>();
  parameters->addParam(TYPE_KEY, type);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupRequestDonation::Describe(Fields& fields) {
  ChooseCreaturePopup::Describe(fields);
  fields("_timerText", _timerText);
  fields("_requestButton", _requestButton);
}

void PopupRequestDonation::ArrangeTemplate() { Arrange(*_timerText, *_requestButton); }

void PopupRequestDonation::OnEnabled() {
  Popup::OnEnabled();
  CloseOnClick(_closeButton);
  _title->SetText(Localize("IDS_GIFT_REQUEST"));
  _description->SetText(Localize("IDS_RESOURCE_REQUEST_SELECT_DESC"));
  SetLabel(*_requestButton, Localize("IDS_REQUEST"));
  _requestButton->SetInteractable(false);
  _timerText->Owner().SetActive(false);
  _listeners.Add(_requestButton->Clicked, [this] { Start(Request()); });
  _listeners.Add(_picker->Picked, this, &PopupRequestDonation::OnPicked);
}

void PopupRequestDonation::SetPopupParameters(const Parameters& parameters) {
  _type = parameters.getParam(TYPE_KEY);
  if (_type == SocialGiftType::WeeklyGift) ShowTimer();
}

void PopupRequestDonation::ShowTimer() {
  const auto config = DataManager::Instance().Data.SocialGiftingConfig.Get();
  const auto weekly =
      config ? config->GetGiftingConfigByType(_type).As<WeeklyGiftingConfig>() : Ptr<WeeklyGiftingConfig>();
  if (!weekly || !weekly->WeeklyGiftingTimeWindow) return;
  _timerText->Owner().SetActive(true);
  _timerText->SetPreTextLocId("IDS_REQUEST_EPIC_TIMER_DESC");
  _timerText->NetTimer.SetEndTimestamp(
      (weekly->WeeklyGiftingTimeWindow->GetCurrentWeekEndTime() - GiftingTimeWindow::Ahead())
          .ToUniversal()
          .ToUnixMilliseconds());
  _timerText->StartTimer();
}

// The kinds that aren't offered every day come first.
void PopupRequestDonation::OnFirstFrame() {
  CreaturePicker::Creatures eligible;
  for (const Ptr<Creature>& creature : PlayerSave::Instance().OwnedCreatures())
    if (IsOffered(*creature, _type)) eligible.push_back(creature);
  const auto rank = [type = _type](const Creature& creature) {
    return IsOffered(creature, SocialGiftType::DailyGift) && type == SocialGiftType::WeeklyGift ? 1 : 0;
  };
  _picker->Show({{.Title = "", .Creatures = std::move(eligible), .Rank = rank}});
}

void PopupRequestDonation::OnPicked(const Ptr<Creature>& creature) {
  _selected = creature;
  _picker->MarkChosen(creature);
  _requestButton->SetInteractable(true);
  const auto config = DataManager::Instance().Data.SocialGiftingConfig.Get();
  const auto rule = config->GetDefaultGiftConfigForResource(DnaOf(*creature));
  if (!rule || !rule->AmountToRequest) return;
  _description->SetText(
      Localize("IDS_RESOURCE_REQUEST_CAP_SHOWN",
               {rule->AmountToRequest->GetValue(0), Localize(creature->Data->LocalizedKeyName)}));
}

Engine::Routine PopupRequestDonation::Request() {
  const InputBlock wait("DNA being asked for");
  const int64_t dna = DnaOf(*_selected);
  if (DataManager::Instance().Data.SocialGiftingConfig->GetGiftRequestTypeForResouce(dna) ==
      SocialGiftType::WeeklyGift)
    EventDelegate::FireButtonClick(
        New<ButtonClickParameters>("DnaRequestPopupButton", "epic_dna_sharing", 0));
  co_await SocialGiftManager::RequestGift(dna);
  ClosePopup();
}

}  // namespace Zal
