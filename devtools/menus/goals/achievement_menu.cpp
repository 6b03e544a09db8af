#include <algorithm>

#include "base/values/text.h"
#include "commands/achievements/achievement_messages.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/achievements/achievement_v2_data.h"
#include "devtools/menus/goals/goal_entries.h"
#include "devtools/menus/goals/goal_menus.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

constexpr const char* ALL_SECTIONS = "All";
constexpr const char* SECTIONS[] = {"Other", "Career", "Battle", "Map", "Collection", "Social", "None"};

struct Chosen {
  std::string Section = ALL_SECTIONS, Name;
  bool IsOnlyReleased = false;
  DebugMenu::TableState Achievements;
};

std::vector<DebugOption> SectionOptions() {
  std::vector<DebugOption> options = {{ALL_SECTIONS, ALL_SECTIONS}};
  for (const char* const section : SECTIONS) options.push_back({section, section});
  return options;
}

bool IsListed(const AchievementV2Data& achievement, const Chosen& chosen) {
  return (chosen.Section == ALL_SECTIONS || chosen.Section == SECTIONS[size_t(achievement.SectionType)]) &&
         (!chosen.IsOnlyReleased || achievement.ReadyForRelease) &&
         Orvex::ContainsIgnoringCase(achievement.DevName, chosen.Name);
}

std::string StateOf(const std::string& guid) {
  const auto* const progress = PlayerSave::Instance().Get<AchievementV2Save>().Find(guid);
  return progress ? TextOfState(progress->GetState()) : "Locked";
}

void Adjust(std::vector<std::string> guids, const std::string& adjustment, int64_t amount = 0) {
  CheatAchievementV2Progress_Request request;
  request.AchievementSection = std::move(guids);
  request.AchievementAdjustType = adjustment;
  request.ProgressValue = amount;
  SendCheat(request).Forget();
}

void ListAchievement(DebugMenu& menu, const std::string& guid) {
  const auto data = DataLink<AchievementV2Data>(guid).GetNoWarning();
  if (!data) return;
  menu.Heading(data->DevName);
  menu.Value("GUID", guid);
  std::string before;
  for (const auto& link : data->PrerequisiteAchievements)
    before += (before.empty() ? "" : "\n") + link.GetOrDefault()->DevName;
  if (!before.empty()) menu.Value("Comes after", before);
  menu.Value("Title", Localize(data->TitleKey));
  menu.Value("Description", data->GetDynamicDescription());
  if (!data->Requirement) return;
  const auto* const progress = PlayerSave::Instance().Get<AchievementV2Save>().Find(guid);
  // One that he doesn't have yet begins with the first change.
  ListProgress(menu, *data->Requirement, progress ? progress->Progress : OrvexNet::GameServerMap(),
               [guid](const std::string& adjustment, int64_t amount) { Adjust({guid}, adjustment, amount); });
  if (progress && progress->Is(AchievementV2Progress::State::ReadyToCollect))
    menu.Button("Claim", [guid] { SendCheat(ClaimAchievementV2_Request(guid)).Forget(); });
}

}  // namespace

void ShowAchievementMenu(DebugMenu& menu) {
  Chosen& chosen = menu.Keep<Chosen>();
  menu.Choice("Section", chosen.Section, &SectionOptions,
              [&chosen](const std::string& section) { chosen.Section = section; });
  menu.Search("Name", chosen.Name, [&chosen](const std::string& typed) { chosen.Name = typed; });
  menu.Switch("Only released", chosen.IsOnlyReleased, [&chosen](bool isOn) { chosen.IsOnlyReleased = isOn; });

  std::vector<DebugMenu::Line> lines;
  std::vector<std::string> listed;
  for (const auto& [guid, achievement] : DataManager::Instance().Data.AchievementV2Data.Dictionary())
    if (IsListed(*achievement, chosen)) lines.push_back({guid, {achievement->DevName, StateOf(guid)}});
  std::ranges::sort(lines, {}, [](const auto& line) { return line.Cells.front(); });
  for (const auto& line : lines) listed.push_back(line.Key);
  menu.Buttons({{"Complete all listed", [listed] { Adjust(listed, GoalAdjustment::COMPLETE); }},
                {"Reset all listed", [listed] { Adjust(listed, GoalAdjustment::RESET); }}});
  // Above the others, which are many.
  ListAchievement(menu, chosen.Achievements.Chosen);
  menu.Table(chosen.Achievements, {"Achievement", "State"}, std::move(lines));
}

}  // namespace Zal
