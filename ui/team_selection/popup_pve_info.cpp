#include "ui/team_selection/popup_pve_info.h"

#include <algorithm>

#include "base/values/text.h"
#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "data/records/battles/pve_challenge_data.h"
#include "ui/popups/popup_manager.h"
#include "ui/team_selection/battle_rules.h"

namespace Zal {

namespace {

using Lines = std::vector<std::string>;

std::string Heading(const char* key) { return "<color=#FFC94D>" + Localize(key) + "</color>"; }

// Within a text, pictures go by their names alone.
std::string IconOf(const std::optional<AssetIdentifier>& icon) {
  if (!icon) return "";
  const std::string& file = icon->NameWithinBundle();
  return "<sprite=" + file.substr(0, file.rfind('.')) + "> ";
}

std::string LineOf(const IDescriptionData& description) {
  const std::string title = description.GetTitle();
  return IconOf(description.GetIconAssetId()) + (title.empty() ? "" : Heading(title.c_str()) + ": ") +
         Localize(description.GetDescription());
}

void AddRules(Lines& lines, const IPveBattleData& battle) {
  lines.push_back(Heading("IDS_PVE_RULES"));
  const Lines rules = DescribeRules(battle);
  if (rules.empty()) lines.push_back(Localize("IDS_PVE_NO_RULES"));
  lines.insert(lines.end(), rules.begin(), rules.end());
}

void AddSlots(Lines& lines, const char* heading, const std::vector<SlotValidator>& slots) {
  if (std::ranges::all_of(slots, &SlotValidator::IsEmpty)) return;
  lines.push_back(Heading(heading));
  for (const RestrictionSlot& group : RestrictionSlot::Merge(slots)) {
    Lines wishes;
    for (const auto& constraint : group.SlotValidator.GetConstraints())
      wishes.push_back(constraint->GetConstraintTextLocalizedKey());
    if (!wishes.empty())
      lines.push_back(group.GetLocalizationForIndexes() + ": " + Orvex::Join(wishes, ", "));
  }
}

}  // namespace

// --- Places that ask for the same

std::vector<RestrictionSlot> RestrictionSlot::Merge(const std::vector<Zal::SlotValidator>& slots) {
  std::vector<RestrictionSlot> groups;
  for (int32_t index = 0; index < std::ssize(slots); ++index) {
    const auto group = std::ranges::find_if(groups, [&](const RestrictionSlot& known) {
      return known.SlotValidator.HasSameConstraintAs(slots[index]);
    });
    group == groups.end() ? groups.push_back({{index}, slots[index]}) : group->Indexes.push_back(index);
  }
  return groups;
}

std::string RestrictionSlot::GetLocalizationForIndexes() const {
  const int32_t first = Indexes.front() + 1, last = Indexes.back() + 1;
  if (first == last) return Localize("IDS_RR_SLOT", {first});
  if (last - first + 1 == std::ssize(Indexes)) return Localize("IDS_RR_SLOTS", {first, last});
  std::vector<std::string> numbers;
  for (const int32_t index : Indexes) numbers.push_back(std::to_string(index + 1));
  return Localize("IDS_SLOTS") + " " + Orvex::Join(numbers, ", ");
}

// --- The popup

void PopupPveInfo::OpenPopup(const Engine::Ptr<Parameters>& parameters) {
  const bool hasBattle = bool(parameters->getParam(BATTLE_DATA_PARAM));
  if (!hasBattle) LogWrapper::LogError("Missing parameters Battle data");
  if (!parameters->hasParam(DESCRIPTIONS_PARAM)) LogWrapper::LogError("Missing parameters Descriptions");
  if (hasBattle && parameters->hasParam(DESCRIPTIONS_PARAM))
    return PopupManager::Instance().Show(POPUP_ID, parameters);
  LogWrapper::LogError("Cant Open PopupPveInfoPopup INVALID parameters");
}

void PopupPveInfo::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_closeButton", _closeButton);
}

void PopupPveInfo::SetPopupParameters(const Parameters& parameters) {
  const auto battle = parameters.getParam(BATTLE_DATA_PARAM);
  _title->SetText(IconOf(parameters.getParam(OBJECTIVE_ICON_PARAM, std::nullopt)) +
                  parameters.getParam(OBJECTIVE_TITLE_PARAM));
  CloseOnClick(_closeButton);
  Lines lines;
  const auto subtitle = parameters.getParam(OBJECTIVE_SUBTITLE_PARAM);
  if (!subtitle.empty()) lines.push_back(subtitle);
  const auto objective = parameters.getParam(MISSION_OBJECTIVE_PARAM);
  if (!objective.empty()) lines.push_back(Localize(objective));
  for (const auto& description : parameters.getParam(DESCRIPTIONS_PARAM))
    if (description) lines.push_back(LineOf(*description));
  const auto extra = parameters.getParam(SPECIAL_OBJECTIVES_PARAM);
  if (!extra.empty()) lines.push_back(Heading("IDS_PVE_SPECIAL_OBJECTIVES"));
  lines.insert(lines.end(), extra.begin(), extra.end());
  AddRules(lines, *battle);
  std::vector<SlotValidator> restrictions, recommendations;
  for (const auto& slot : battle->GetPlayerSlots()) {
    restrictions.emplace_back(slot->GetConstraints());
    recommendations.emplace_back(slot->GetRecommendations());
  }
  AddSlots(lines, "IDS_PVE_RESTRICTIONS", restrictions);
  AddSlots(lines, "IDS_TEAMSELECT_RECOMMENDED", recommendations);
  _message->SetText(Orvex::Join(lines, "\n"));
}

}  // namespace Zal
