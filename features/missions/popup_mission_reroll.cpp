#include "features/missions/popup_mission_reroll.h"

#include "commands/framework/ask.h"
#include "commands/missions/mission_messages.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/records/resources/resource_cost.h"
#include "events/mission_events.h"
#include "events/shell_events.h"
#include "session/player/player_save.h"
#include "ui/popups/generic/up_sale.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/input_block.h"

namespace Zal {

namespace {

struct NoPrice {
  std::string GetCostString() const { return Localize("IDS_PASS_REROLL_BUTTON_FREE"); }
  bool CanBuy() const { return true; }
};

}  // namespace

void PopupMissionReroll::Open(const std::string& timePeriodGuid, const std::string& missionGuid) {
  const auto parameters = New<Parameters>();
  parameters->addParam(PERIOD, timePeriodGuid);
  parameters->addParam(MISSION, missionGuid);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupMissionReroll::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_descriptionText", _descriptionText);
  fields("_missionsLeftText", _missionsLeftText);
  fields("_rerollButton", _rerollButton);
  fields("_closeButton", _closeButton);
}

void PopupMissionReroll::SetPopupParameters(const Parameters& parameters) {
  _timePeriodGuid = parameters.getParam(PERIOD);
  _missionGuid = parameters.getParam(MISSION);
  CloseOnClick(_closeButton);
  const auto* const period =
      PlayerSave::Instance().Get<MissionV2Save>().GetTimePeriodProgress(_timePeriodGuid);
  const auto rules = DataLink<MissionV2TimePeriodData>(_timePeriodGuid).GetNoWarning();
  if (!period || !rules || !rules->RerollProperties) return ClosePopup();
  const MissionReroll& reroll = *rules->RerollProperties;
  const bool isFree = period->RerollsUsed < reroll.FreeRerolls;
  _title->SetText(Localize("IDS_PASS_REROLL_MISSION_TITLE"));
  _descriptionText->SetText(Localize("IDS_PASS_REROLL_MISSION_DESC", {Localize(rules->TitleKey)}));
  _missionsLeftText->SetText(
      isFree ? Localize("IDS_PASS_REROLL_MISSION_REMAINING_FREE", {reroll.FreeRerolls - period->RerollsUsed})
             : Localize("IDS_PASS_REROLL_MISSION_REMAINING_PAID", {reroll.MaxRerolls - period->RerollsUsed}));
  _price = reroll.GetContinueCost(period->RerollsUsed);
  if (_price) {
    _rerollButton->SetCost(_price);
  } else {
    _rerollButton->SetCost(New<NoPrice>());
  }
  _listeners.Add(_rerollButton->Button->Clicked, [this] { Start(Reroll()); });
  // With the next day or week, he has others anyway.
  _listeners.Add(EventDelegate::MissionV2SaveRetrieved,
                 [this, end = period->EndTime](const Ptr<MissionV2Save>& save) {
                   const auto* const present = save->GetTimePeriodProgress(_timePeriodGuid);
                   if (!present || present->EndTime != end) ClosePopup();
                 });
}

Engine::Routine PopupMissionReroll::Reroll() {
  if (_price && !_price->CanBuy()) {
    UpSale::Offer(_price->GetResourceTypeData(), _price->GetMissingAmount(),
                  {TrackingContextType::Misc, TrackingSubContextType::MarketHardcash});
    co_return;
  }
  const InputBlock wait("Mission being replaced");
  RerollMissionV2_Request request;
  request.TimePeriodGuid = _timePeriodGuid;
  request.MissionGuid = _missionGuid;
  const auto answer = co_await Ask(request);
  if (HasSucceeded(answer)) co_return ClosePopup();
  EventDelegate::TellFailure();
}

}  // namespace Zal
