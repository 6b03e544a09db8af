/*
 * Turns the links between campaign records into a graph and checks them. InitChapterData walks the
 * chapters from FirstChapter, writes depth, difficulty, predecessors and optionality into the
 * chapter and mission records, and sorts the list that the queries read. Its steps build on each
 * other: difficulties must stand before optional chapters are marked, and both depth and
 * difficulty before the sort. IsValid makes its own walk over the same links and changes no
 * record, so it can run without InitChapterData.
 */
#include "data/records/map/campaign_data.h"

#include <algorithm>
#include <map>
#include <optional>
#include <set>

#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "data/records/map/special_objective_requirement.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/single_rewards.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "engine/core/contains.h"

namespace Zal {

void CampaignMissionData::Describe(Fields& fields) {
  fields("cdpvebd", BattleData);
  fields("cn", NarrativeData);
  fields("cmrwds", RewardList);
  fields("cmft", FailureTip);
  fields("mt", MissionTitle);
  fields("mobic", MissionObjectiveIcon);
  fields("it", IsTutorial);
  fields("shWi", ShowRewardWidget);
  fields("mob", MissionObjective);
  fields("cmdd", Descriptions);
  fields("sol", SpecialObjectives);
}

void CampaignSpecialObjectiveData::Describe(Fields& fields) {
  fields("DevName", DevNameKey);
  fields("Desc", DescriptionKey);
  fields("srd", SpecialObjectiveRequirementData);
  fields("rewIt", RewardItem);
}

// ChapterDifficulty, MaxDepth, PreviousChapters and IsOptional have no keys here, because
// InitChapterData computes them.
void CampaignChapterData::Describe(Fields& fields) {
  fields("ccsn", ChapterSceneName);
  fields("ccab", ArenaTypeId);
  fields("ccan", ArenaSceneName);
  fields("cdml", Missions);
  fields("cct", Title);
  fields("ccd", Description);
  fields("cci", Icon);
  fields("nccdl", NextChapters);
  fields("cg", CourseIndex);
  fields("ndcd", NextDifficultyChapter);
}

void CampaignCourseData::Describe(Fields& fields) { fields("ct", CourseTitle); }
void CampaignChapterListData::Describe(Fields& fields) { fields("ccl", ChapterList); }

void CampaignData::Describe(Fields& fields) {
  fields("fccd", FirstChapter);
  fields("cc", Courses);
  fields("cv", CampaignVersion);
  fields("dt", DefaultTip);
  fields("rt", RecommendationsTip);
  fields("luct", LegacyUsersConversionTable);
  fields("dn", DifficultyName);
}

// --- Missions

int32_t CampaignMissionData::GetCampaignMissionWinCount() const {
  return BattleData.GetOrDefault()->GetBattleWinCount();
}
int32_t CampaignMissionData::GetCampaignMissionLoseCount() const {
  return BattleData.GetOrDefault()->GetBattleLoseCount();
}

bool CampaignMissionData::AnyRewardShownInWidget() const {
  return std::ranges::any_of(RewardList, [](const auto& reward) { return reward && reward->ShowInWidget; });
}

namespace {

// The quantity must be exactly 1. A reward of another kind, or one whose currency can't be found,
// isn't a single coin.
bool IsSingleCoin(const Ptr<RewardItem>& item) {
  if (!item || !item->Quantity || item->Quantity->GetValue(0) != 1) return false;
  const auto reward = item->Reward.GetNoWarning().As<RewardCurrencyData>();
  const auto currency = reward ? reward->CurrencyResourceData.GetNoWarning() : nullptr;
  return currency && currency->TypeId == static_cast<int32_t>(SorvelResourceType::Softcash);
}

}  // namespace

bool CampaignMissionData::IsValid() const {
  // A coin counts only when it is the whole list: two entries of one coin each pass.
  const bool isSingleCoin =
      RewardList.size() == 1 && RewardList[0] && IsSingleCoin(RewardList[0]->RewardItem);
  return !RewardList.empty() && !isSingleCoin &&
         std::ranges::all_of(Descriptions,
                             [](const auto& description) {
                               return description && description->IsValid("CampaignMissionData:");
                             }) &&
         std::ranges::all_of(SpecialObjectives,
                             [](const auto& objective) { return objective && objective->IsValid(); });
}

// --- Special objectives

std::string CampaignSpecialObjectiveData::GetDynamicDescription() const {
  return SpecialObjectiveRequirementData ? SpecialObjectiveRequirementData->Word(DescriptionKey)
                                         : Localize(DescriptionKey);
}

bool CampaignSpecialObjectiveData::IsValid() const {
  return SpecialObjectiveRequirementData && SpecialObjectiveRequirementData->IsValid() &&
         !DevNameKey.empty() && !DescriptionKey.empty() && RewardItem && !IsSingleCoin(RewardItem);
}

// --- The graph

namespace {

using ChapterLink = CampaignData::ChapterLink;
using Guids = CampaignData::Guids;

// Follows a chapter through its difficulties, itself first; none when they lead in a circle.
std::optional<Guids> FollowDifficulties(ChapterLink link) {
  Guids chapters;
  while (const Ptr<CampaignChapterData> chapter = link.GetNoWarning()) {
    // A link that can't be resolved ends the chain normally; only a guid met before means a
    // circle. A to B to A gives nullopt at the second A, while A to B to nothing gives A and B.
    if (Engine::Contains(chapters, link.Guid)) return std::nullopt;
    chapters.push_back(link.Guid);
    link = chapter->NextDifficultyChapter;
  }
  return chapters;
}

// All chapters that can be reached, each before those that only it leads to.
class ChapterWalk {
 public:
  explicit ChapterWalk(const ChapterLink& first) { Visit(first); }

  std::vector<ChapterLink> Chapters;
  bool IsCyclic = false;

 private:
  void Visit(const ChapterLink& link) {
    const Ptr<CampaignChapterData> chapter = link.GetNoWarning();
    if (!chapter) return;
    // This must be asked before _seen returns early, as a chapter on the path has been seen, too.
    // Ways that merely meet, such as A to B to D and A to C to D, are no circle: D has left the
    // path when C reaches it.
    if (_path.contains(link.Guid)) IsCyclic = true;
    if (!_seen.insert(link.Guid).second) return;
    // Harder versions are only tested for circles here; they enter Chapters only when some
    // NextChapters leads to them.
    if (!FollowDifficulties(link)) IsCyclic = true;
    Chapters.push_back(link);
    _path.insert(link.Guid);
    for (const ChapterLink& next : chapter->NextChapters) Visit(next);
    _path.erase(link.Guid);
  }

  std::set<std::string> _seen;
  std::set<std::string> _path;  // that leads to the present chapter
};

template <class Link>
void AddOnce(std::vector<Link>& links, const Link& link) {
  const auto isSame = [&link](const Link& other) { return other.Guid == link.Guid; };
  if (std::ranges::none_of(links, isSame)) links.push_back(link);
}

// Where several ways lead to a chapter, the last one counts: the first, when the ways are walked from the
// last.
void SetDepths(const ChapterLink& link, int32_t depth, std::set<std::string>& seen) {
  const Ptr<CampaignChapterData> chapter = link.GetNoWarning();
  // The first visit settles the depth. If A leads to B and then C, and C leads to B, the walk from
  // the last gives C depth 2 and B depth 3; A's own link to B then finds it seen.
  if (!chapter || !seen.insert(link.Guid).second) return;
  chapter->MaxDepth = depth;
  for (auto next = chapter->NextChapters.rbegin(); next != chapter->NextChapters.rend(); ++next) {
    SetDepths(*next, depth + 1, seen);
  }
}

// A chapter is as hard as it has easier versions, wherever these stand among the chapters.
void SetDifficulties(const std::vector<ChapterLink>& chapters) {
  std::map<std::string, int32_t> difficulties;
  for (const ChapterLink& link : chapters) {
    // The dereference needs a chain without a circle, so InitChapterData gives up on cyclic data
    // before it comes here.
    const Guids versions = *FollowDifficulties(link);
    for (int32_t easier = 0; easier < std::ssize(versions); easier++) {
      int32_t& difficulty = difficulties[versions[static_cast<size_t>(easier)]];
      // With A, B and C rising in difficulty, the chain from A gives 0, 1 and 2, and the chain
      // from B gives B 0 and C 1. The maximum keeps 2 for C, whichever chain comes first.
      difficulty = std::max(difficulty, easier);
    }
  }
  for (const auto& [guid, difficulty] : difficulties) {
    ChapterLink(guid).Get()->ChapterDifficulty = static_cast<PveDifficultyKind>(difficulty);
  }
}

void SetPreviousMissions(const CampaignChapterData& chapter) {
  for (size_t i = 1; i < chapter.Missions.size(); i++) {
    if (const auto mission = chapter.Missions[i].GetNoWarning()) {
      AddOnce(mission->PreviousMissions, chapter.Missions[i - 1]);
    }
  }
}

// What comes before each chapter, and before its first mission.
void SetPrevious(const std::vector<ChapterLink>& chapters) {
  // Everything is cleared before anything is added: a chapter writes into those that follow it, so
  // clearing in the same pass could erase fresh entries. Running InitChapterData again thus leaves
  // no old links.
  for (const ChapterLink& link : chapters) {
    link.Get()->PreviousChapters.clear();
    for (const auto& mission : link.Get()->Missions)
      if (const auto record = mission.GetNoWarning()) record->PreviousMissions.clear();
  }
  for (const ChapterLink& link : chapters) {
    const Ptr<CampaignChapterData> chapter = link.Get();
    SetPreviousMissions(*chapter);
    for (const ChapterLink& nextLink : chapter->NextChapters) {
      const Ptr<CampaignChapterData> next = nextLink.GetNoWarning();
      // A link to or from a chapter without missions isn't recorded, so such a chapter is nobody's
      // predecessor.
      if (!next || next->Missions.empty() || chapter->Missions.empty()) continue;
      AddOnce(next->PreviousChapters, link);
      const auto mission = next->Missions.front().GetNoWarning();
      // If a chapter ends with m2 and leads to this one, m2 comes before this one's first mission.
      // A second chapter that leads here adds its own last mission beside it.
      if (mission) AddOnce(mission->PreviousMissions, chapter->Missions.back());
    }
  }
}

}  // namespace

// Forgets only the list and the flag; what InitChapterData wrote into chapters and missions stays
// there.
void CampaignData::Reset() {
  _isCyclic = false;
  _chapterList.clear();
}

void CampaignData::InitChapterData() {
  ChapterWalk walk(FirstChapter);
  _isCyclic = walk.IsCyclic;
  if (_isCyclic) {
    _chapterList.clear();
    LogWrapper::LogError("CampaignData Error : Cyclic Data!");
    return;
  }
  _chapterList = std::move(walk.Chapters);
  std::set<std::string> seen;
  SetDepths(FirstChapter, 1, seen);
  SetDifficulties(_chapterList);
  SetPrevious(_chapterList);
  MarkOptionalChapters();
  // The sort is stable, so chapters of equal difficulty and depth keep the order of the walk.
  std::ranges::stable_sort(_chapterList, {}, [](const ChapterLink& link) {
    const Ptr<CampaignChapterData> chapter = link.Get();
    return std::pair(chapter->ChapterDifficulty, chapter->MaxDepth);
  });
}

// Needed are the chapters on the ways to the last course; to all courses when none has chapters.
void CampaignData::MarkOptionalChapters() {
  // Steps back over courses without Friendly chapters. If none has any, this ends at -1, which is
  // ANY_COURSE, so the calls below need no special case.
  auto course = static_cast<int32_t>(Courses.size()) - 1;
  while (course >= 0 && GetChapterList(course, Difficulty::Friendly, true).empty()) course--;
  std::set<std::string> needed;
  for (const ChapterLink& last : GetChapterList(course, Difficulty::Friendly, true)) {
    for (std::string& guid : GetChapterRange(FirstChapter.Guid, last.Guid)) needed.insert(std::move(guid));
  }
  // Only Friendly chapters are marked; the others keep the value they had.
  for (const ChapterLink& link : GetChapterList(ANY_COURSE, Difficulty::Friendly, true)) {
    link.Get()->IsOptional = !needed.contains(link.Guid);
  }
}

// --- Validity

namespace {

// Missions that stand in more than one place; each as often as it does so too much.
std::string FindRepeatedMissions(const std::vector<ChapterLink>& chapters) {
  std::string repeated;
  std::set<std::string> seen;
  for (const ChapterLink& chapter : chapters) {
    for (const auto& mission : chapter.Get()->Missions) {
      if (!seen.insert(mission.Guid).second) repeated += mission.Guid + " ";
    }
  }
  return repeated;
}

bool HaveAllDifficultiesTheSameLength(const ChapterLink& link) {
  // GetNextDifficultyMissions finds the versions of a mission by its index, so the chapters of a
  // chain must hold equally many missions.
  const size_t missions = link.Get()->Missions.size();
  return std::ranges::all_of(*FollowDifficulties(link), [missions](const std::string& guid) {
    return ChapterLink(guid).Get()->Missions.size() == missions;
  });
}

std::string FindUnusedCourses(const std::vector<ChapterLink>& chapters) {
  std::set<int32_t> used;
  for (const ChapterLink& chapter : chapters) used.insert(chapter.Get()->CourseIndex);
  std::string unused;
  // Only courses below the highest used one are reported: with 0 and 2 in use, 1 is named, while
  // an empty course 3 passes. The set must not be empty, which IsValid ensures by testing the
  // chapters first.
  for (int32_t course = 0; course < *used.rbegin(); course++) {
    if (!used.contains(course)) unused += std::to_string(course) + " ";
  }
  return unused;
}

}  // namespace

bool CampaignData::IsValid() const {
  const auto fail = [](const std::string& problem) {
    LogWrapper::LogError("CampaignData Error : " + problem);
    return false;
  };
  const ChapterWalk walk(FirstChapter);
  const std::vector<ChapterLink>& chapters = walk.Chapters;
  // This check and the next must stay first: FindUnusedCourses needs at least one chapter, and
  // HaveAllDifficultiesTheSameLength needs chains without circles.
  if (chapters.empty()) return fail("FirstChapter null");
  if (walk.IsCyclic) return fail("Cyclic Data!");
  if (const std::string missions = FindRepeatedMissions(chapters); !missions.empty()) {
    return fail("Different chapters contain the same missions guids : " + missions);
  }
  if (!std::ranges::all_of(chapters, HaveAllDifficultiesTheSameLength)) {
    return fail("Chapters don't have the same number of missions across all difficulties");
  }
  if (!std::ranges::all_of(
          chapters, [this](const auto& link) { return GetChapterCourseData(link.Get()->CourseIndex); })) {
    return fail("Some chapters have out of bounds course index");
  }
  if (const std::string courses = FindUnusedCourses(chapters); !courses.empty()) {
    return fail("These courses are not included in unlock flow : " + courses);
  }
  if (std::ranges::any_of(DifficultyName, &std::string::empty)) return fail("Some difficulties have no name");
  return true;
}

}  // namespace Zal
