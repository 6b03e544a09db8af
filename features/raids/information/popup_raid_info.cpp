#include "features/raids/information/popup_raid_info.h"

#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "data/records/battles/raid_data.h"
#include "events/lobby_events.h"
#include "ui/popups/generic/popup_tutorial.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

void ExplainRaids() {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupTutorial::TITLE, "IDS_RAID_TUTO_TITLE");
  parameters->addParam(PopupTutorial::BODY, "IDS_RAID_TUTO_BODY");
  parameters->addParam(PopupTutorial::CHARACTER, MovieCharacter::Corvin);
  PopupManager::Instance().Show(PopupTutorial::POPUP_ID, parameters);
}

const char* NameOf(AepTierData::AttributeType attribute) {
  using enum AepTierData::AttributeType;
  return attribute == Attack ? "IDS_STAT_ATTACK" : attribute == Health ? "IDS_STAT_HEALTH" : "IDS_STAT_SPEED";
}

}  // namespace

void PopupRaidInfo::OpenPopup(const Ptr<RaidData>& raid) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(RAID_DATA_PARAM, raid);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupRaidInfo::Describe(Fields& fields) {
  fields("_raidOpponents", _raidOpponents);
  fields("_raidRewardPreview", _raidRewardPreview);
  fields("_rulesText", _rulesText);
  fields("_infoButton", _infoButton);
  fields("_closeButton", _closeButton);
}

void PopupRaidInfo::OnEnabled() {
  Popup::OnEnabled();
  CloseOnClick(_closeButton);
  _listeners.Add(_infoButton->Clicked, [] { ExplainRaids(); });
  _listeners.Add(EventDelegate::LobbyPopupClosedEvent, [this] { ClosePopup(); });
}

void PopupRaidInfo::SetPopupParameters(const Parameters& parameters) {
  const auto raid = parameters.getParam(RAID_DATA_PARAM);
  if (!raid) return LogWrapper::LogError("Couldnt find Raid Data");
  _raidOpponents->SetOpponents(*raid);
  _raidRewardPreview->SetRaidRewardPreview(raid);
  ShowRules(*raid);
}

void PopupRaidInfo::ShowRules(const RaidData& raid) {
  if (!raid.HasRuleModifiers()) return _rulesText->SetText(Localize("IDS_RAID_NO_RESTRICTION"));
  std::string boosts, text;
  for (const auto& modifier : raid.RulesData->GetAllModifiers()) {
    if (const auto* const level = dynamic_cast<const ILevelModifier*>(modifier.Get())) {
      text = Localize("IDS_LEVEL_CLAMP_TITLE", {level->GetMaxLevel()}) + "\n" +
             Localize("IDS_LEVEL_CLAMP_DESC", {level->GetMaxLevel()});
    } else if (const auto* const boost = dynamic_cast<const IAEPModifier*>(modifier.Get())) {
      boosts += "\n" + Localize(NameOf(boost->GetAEP())) + ": " + std::to_string(boost->GetMaxLevel());
    }
  }
  if (!boosts.empty()) {
    if (!text.empty()) text += "\n";
    text += Localize("IDS_STAT_BOOSTS_CLAMP_TITLE") + "\n" + Localize("IDS_STAT_BOOSTS_CLAMP_DESC") + boosts;
  }
  _rulesText->SetText(text);
}

// With what was opened from here.
void PopupRaidInfo::ClosePopup() {
  PopupManager::Instance().ClosePopups(
      {"PopupIncubator", "PopupIncubatorXRayInfo", std::string(PopupTutorial::POPUP_ID)});
  Popup::ClosePopup();
}

}  // namespace Zal
