#include <algorithm>
#include <regex>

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
  std::regex Pattern;  // of the name: the latest one that makes sense
  bool IsOnlyReleased = false;
  DebugMenu::TableState Achievements;
};

std::vector<DebugOption> SectionOptions() {
  std::vector<DebugOption> options = {{ALL_SECTIONS, ALL_SECTIONS}};
  for (const char* const section : SECTIONS) options.push_back({section, section});
  return options;
}

void SetName(Chosen& chosen, const std::string& typed) {
  chosen.Name = typed;
  try {
    chosen.Pattern = std::regex(typed, std::regex::icase);
  } catch (const std::regex_error&) {
    // The list stays as it is until he has typed the rest.
  }
}

using Achievements = std::vector<std::pair<std::string, Ptr<AchievementV2Data>>>;

// A name that none has leaves all.
Achievements FindListed(const Chosen& chosen) {
  Achievements all, named;
  for (const auto& [guid, achievement] : DataManager::Instance().Data.AchievementV2Data.Dictionary()) {
    const bool isOfSection =
        chosen.Section == ALL_SECTIONS || chosen.Section == SECTIONS[size_t(achievement->SectionType)];
    if (!isOfSection || (chosen.IsOnlyReleased && !achievement->ReadyForRelease)) continue;
    all.emplace_back(guid, achievement);
    if (std::regex_search(achievement->DevName, chosen.Pattern)) named.push_back(all.back());
  }
  return named.empty() ? all : named;
}

std::string StateOf(const std::string& guid) {
  const auto* const progress = PlayerSave::Instance().Get<AchievementV2Save>().Find(guid);
  return progress ? TextOfState(progress->GetState()) : "Locked";
}

// None stands for all that there are.
void Adjust(std::vector<std::string> guids, const std::string& adjustment, int64_t amount = 0) {
  CheatAchievementV2Progress_Request request;
  request.SetAll = guids.empty();
  request.AchievementSection = std::move(guids);
  request.AchievementAdjustType = adjustment;
  request.IsCompleted = adjustment == GoalAdjustment::COMPLETE;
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
  menu.Search("Name", chosen.Name, [&chosen](const std::string& typed) { SetName(chosen, typed); });
  menu.Switch("Only released", chosen.IsOnlyReleased, [&chosen](bool isOn) { chosen.IsOnlyReleased = isOn; });

  std::vector<DebugMenu::Line> lines;
  std::vector<std::string> listed;
  for (const auto& [guid, achievement] : FindListed(chosen))
    lines.push_back({guid, {achievement->DevName, StateOf(guid)}});
  std::ranges::sort(lines, {}, [](const auto& line) { return line.Cells.front(); });
  const bool isFiltered = chosen.Section != ALL_SECTIONS || chosen.IsOnlyReleased || !chosen.Name.empty();
  if (isFiltered)
    for (const auto& line : lines) listed.push_back(line.Key);
  // Without any, they would change all that there are.
  if (!isFiltered || !listed.empty())
    menu.Buttons({{"Complete all listed", [listed] { Adjust(listed, GoalAdjustment::COMPLETE); }},
                  {"Reset all listed", [listed] { Adjust(listed, GoalAdjustment::RESET); }}});
  // Above the others, which are many.
  ListAchievement(menu, chosen.Achievements.Chosen);
  menu.Table(chosen.Achievements, {"Achievement", "State"}, std::move(lines));
}

}  // namespace Zal
