// What the current campaign answers about its chapters and missions.
#include <algorithm>
#include <set>
#include <unordered_map>

#include "core/util/localize.h"
#include "data/records/map/campaign_data.h"
#include "engine/core/contains.h"

namespace Zal {

using ChapterLink = CampaignData::ChapterLink;
using Guids = CampaignData::Guids;

namespace {

void Append(Guids& all, const Guids& more) { all.insert(all.end(), more.begin(), more.end()); }

// Keeps the order of the links, so an index into the guids is also an index into the missions or
// chapters they came from.
Guids GuidsOf(const auto& links) {
  Guids guids;
  for (const Link& link : links) guids.push_back(link.Guid);
  return guids;
}

// All chapters on the ways from one to another, the first one first; none when there is no way.
class Ways {
 public:
  Ways(const std::string& from, std::string to) : _to(std::move(to)) { Visit(from); }
  Guids Chapters;

 private:
  // Whether the end can be reached from here.
  bool Visit(const std::string& guid) {
    // The entry starts as false, so a chapter that is met again while it is still being visited
    // counts as a dead end and the recursion stops even in a circle.
    const auto [known, isNew] = _leadsToEnd.try_emplace(guid, false);
    if (!isNew) return known->second;
    // Remembers where this chapter belongs: ahead of what its followers add. If A leads to B and
    // C, and both to D, the result is A, B, D, C. So only the first place is certain; the end
    // needn't be last.
    const size_t place = Chapters.size();
    bool leadsToEnd = guid == _to;
    // The end isn't followed any further. It counts as reached by its guid alone, so a way from a
    // chapter to itself holds just that guid.
    const Ptr<CampaignChapterData> chapter = leadsToEnd ? nullptr : ChapterLink(guid).GetNoWarning();
    if (chapter) {
      // Visit stands before the || so that it runs for each follower; the other way round, the
      // first success would skip the remaining ways.
      for (const ChapterLink& next : chapter->NextChapters) leadsToEnd = Visit(next.Guid) || leadsToEnd;
    }
    if (leadsToEnd) Chapters.insert(Chapters.begin() + static_cast<std::ptrdiff_t>(place), guid);
    // Looks the guid up again because the visits above may have added entries, and a rehash makes
    // the iterator from try_emplace invalid.
    return _leadsToEnd[guid] = leadsToEnd;
  }

  const std::string _to;
  std::unordered_map<std::string, bool> _leadsToEnd;
};

Guids GetWays(const std::string& from, const std::string& to) { return Ways(from, to).Chapters; }

}  // namespace

// --- Chapters

std::vector<ChapterLink> CampaignData::GetChapterList(int32_t courseIndex, Difficulty difficulty,
                                                      bool includeOptionalChapters) const {
  std::vector<ChapterLink> chapters;
  // Chapters come out in the order of _chapterList, so the result is sorted once InitChapterData
  // has finished.
  for (const ChapterLink& link : _chapterList) {
    const Ptr<CampaignChapterData> chapter = link.GetNoWarning();
    if (!chapter || (courseIndex != ANY_COURSE && courseIndex != chapter->CourseIndex)) continue;
    if (difficulty != Difficulty::None && difficulty != chapter->ChapterDifficulty) continue;
    if (includeOptionalChapters || !chapter->IsOptional) chapters.push_back(link);
  }
  return chapters;
}

ChapterLink CampaignData::GetChapterDataLink(const std::string& missionGuid) const {
  for (const ChapterLink& link : _chapterList) {
    const Guids missions = GuidsOf(link.GetOrDefault()->Missions);
    if (Engine::Contains(missions, missionGuid)) return link;
  }
  return ChapterLink();
}

// Finds only chapters of the graph, whereas a ChapterLink made from a guid is resolved without
// asking the graph.
Ptr<CampaignChapterData> CampaignData::FindChapter(const std::string& guid) const {
  const auto link = std::ranges::find(_chapterList, guid, &Link::Guid);
  return link == _chapterList.end() ? nullptr : link->GetNoWarning();
}

const CampaignCourseData* CampaignData::GetChapterCourseData(int32_t index) const {
  return index >= 0 && index < std::ssize(Courses) ? &Courses[static_cast<size_t>(index)] : nullptr;
}

Guids CampaignData::GetPreviousChapters(const std::string& chapterGuid) const {
  const Ptr<CampaignChapterData> chapter = FindChapter(chapterGuid);
  return chapter ? GuidsOf(chapter->PreviousChapters) : Guids();
}

bool CampaignData::AreAllChaptersInCourse(const Guids& chapters, int32_t courseIndex) const {
  // An empty list gives true, and a chapter outside the graph gives false.
  return std::ranges::all_of(chapters, [&](const std::string& guid) {
    const Ptr<CampaignChapterData> chapter = FindChapter(guid);
    return chapter && chapter->CourseIndex == courseIndex;
  });
}

Guids CampaignData::GetChapterRange(const std::string& start, const std::string& end) const {
  if (_isCyclic || start.empty() || end.empty()) return {};
  // Links lead only forwards, so when no way is found the two are tried the other way round. Since
  // there are no circles here, at most one direction can succeed for two different chapters.
  const Guids range = GetWays(start, end);
  return range.empty() ? GetWays(end, start) : range;
}

// --- Difficulties

Guids CampaignData::GetNextDifficultyChapters(const std::string& chapterGuid) const {
  // The given guid is in the result even when no chapter has it.
  Guids chapters = {chapterGuid};
  if (_isCyclic) return chapters;
  while (const Ptr<CampaignChapterData> chapter = ChapterLink(chapters.back()).GetNoWarning()) {
    const ChapterLink& harder = chapter->NextDifficultyChapter;
    // Stops at a missing version or at one already listed, so the loop ends even if the links lead
    // back.
    if (!harder.GetNoWarning() || Engine::Contains(chapters, harder.Guid)) break;
    chapters.push_back(harder.Guid);
  }
  return chapters;
}

std::string CampaignData::GetLowestDifficultyChapter(const Guids& chapters) const {
  // Among equally easy chapters the first one is chosen; an empty list gives an empty string.
  const auto lowest = std::ranges::min_element(chapters, {}, [](const std::string& guid) {
    return ChapterLink(guid).GetOrDefault()->ChapterDifficulty;
  });
  return lowest == chapters.end() ? "" : *lowest;
}

std::string CampaignData::GetLowestDifficultyOfChapter(const std::string& chapterGuid) const {
  const Ptr<CampaignChapterData> chapter = FindChapter(chapterGuid);
  if (!chapter || chapter->ChapterDifficulty == Difficulty::Friendly) return chapterGuid;
  std::string lowest = chapterGuid;
  // Searches only the Friendly chapters of the same course, optional ones included. If none of
  // them leads to this chapter, its own guid is returned.
  for (const ChapterLink& link : GetChapterList(chapter->CourseIndex, Difficulty::Friendly, true)) {
    if (AreChaptersSameButDifferentDifficulties(link.Guid, chapterGuid)) lowest = link.Guid;
  }
  return lowest;
}

bool CampaignData::AreChaptersSameButDifferentDifficulties(const std::string& lower,
                                                           const std::string& higher) const {
  // The direction matters: the chain only climbs from the lower chapter. A chapter also counts as
  // a version of itself.
  const Guids chapters = GetNextDifficultyChapters(lower);
  return Engine::Contains(chapters, higher);
}

std::string CampaignData::GetDifficultyLocId(Difficulty difficulty, bool lowercase) const {
  const auto number = static_cast<size_t>(difficulty);
  // A difficulty beyond the named ones has no key; a negative one becomes a huge number in the
  // cast and is caught here, too.
  if (number >= DifficultyName.size()) return "";
  return DifficultyName[number] + (lowercase ? "_LOWCASE" : "");
}

std::string CampaignData::GetDifficultyLocalizedName(Difficulty difficulty, bool lowercase) const {
  return Localize(GetDifficultyLocId(difficulty, lowercase));
}

// --- Missions

Guids CampaignData::GetAllMissions() const {
  Guids missions;
  for (const ChapterLink& link : _chapterList) Append(missions, GuidsOf(link.GetOrDefault()->Missions));
  return missions;
}

int32_t CampaignData::GetMissionIndex(const std::string& missionGuid) const {
  // A mission in no chapter isn't found in the list and gives -1, which callers test before using
  // it as an index.
  const Guids missions = GuidsOf(GetChapterDataLink(missionGuid).GetOrDefault()->Missions);
  const auto mission = std::ranges::find(missions, missionGuid);
  return mission == missions.end() ? -1 : static_cast<int32_t>(mission - missions.begin());
}

Ptr<CampaignMissionData> CampaignData::GetMission(const ChapterLink& chapter, int32_t missionIndex) {
  const Ptr<CampaignChapterData> data = chapter.GetNoWarning();
  if (!data || missionIndex < 0 || missionIndex >= std::ssize(data->Missions)) return nullptr;
  return data->Missions[static_cast<size_t>(missionIndex)].GetNoWarning();
}

CampaignData::Difficulty CampaignData::GetMissionDifficulty(const std::string& missionGuid) const {
  return GetChapterDataLink(missionGuid).GetOrDefault()->ChapterDifficulty;
}

Guids CampaignData::GetMissionRange(const std::string& start, const std::string& end) const {
  if (start.empty() || end.empty() || GetMissionIndex(start) < 0 || GetMissionIndex(end) < 0) return {};
  const auto missionsOf = [](const std::string& chapter) {
    return GuidsOf(ChapterLink(chapter).GetOrDefault()->Missions);
  };
  const std::string first = GetChapterDataLink(start).Guid, last = GetChapterDataLink(end).Guid;
  const Guids opening = missionsOf(first), closing = missionsOf(last);
  if (first == last) {
    // The braces matter: this form of minmax returns values, while the one with two arguments
    // would return references to temporaries that are gone after this line. Indexes 4 and 1 become
    // 1 and 4, and the + 1 below includes the mission at 4.
    const auto [from, to] = std::minmax({GetMissionIndex(start), GetMissionIndex(end)});
    return {opening.begin() + from, opening.begin() + to + 1};
  }
  // Swaps only when a way leads back and none leads forwards. The swapped call then finds its way
  // at once, so it can't swap again.
  if (GetWays(first, last).empty() && !GetWays(last, first).empty()) return GetMissionRange(end, start);
  Guids missions;
  for (const std::string& chapter : GetWays(first, last)) {
    // The first and last chapters are left out here because only parts of them belong to the
    // range; these are added below. The result therefore begins with the chapters between and
    // isn't in playing order.
    if (chapter != first && chapter != last) Append(missions, missionsOf(chapter));
  }
  // With the start at index 2 of four missions, this adds those at 2 and 3; with the end at index
  // 1, the next line adds those at 0 and 1.
  missions.insert(missions.end(), opening.begin() + GetMissionIndex(start), opening.end());
  missions.insert(missions.end(), closing.begin(), closing.begin() + GetMissionIndex(end) + 1);
  return missions;
}

bool CampaignData::IsAnyMissionFurther(const Guids& missions, const std::string& missionRef) const {
  std::set<std::string> wanted(missions.begin(), missions.end());
  wanted.erase(missionRef);
  std::vector<ChapterLink> open = {GetChapterDataLink(missionRef)};
  std::set<std::string> seen;
  // The index applies only to the first chapter, where missions before the reference don't count.
  // It is set to 0 after that, so following chapters are searched from their beginning.
  int32_t index = std::max(0, GetMissionIndex(missionRef));
  while (!open.empty()) {
    const ChapterLink link = open.back();
    open.pop_back();
    const Ptr<CampaignChapterData> chapter = link.GetNoWarning();
    // Chapters where several ways meet are searched once, which also ends the loop if the links
    // form a circle.
    if (!chapter || !seen.insert(link.Guid).second) continue;
    for (; index < std::ssize(chapter->Missions); index++) {
      if (wanted.contains(chapter->Missions[static_cast<size_t>(index)].Guid)) return true;
    }
    index = 0;
    open.insert(open.end(), chapter->NextChapters.begin(), chapter->NextChapters.end());
  }
  return false;
}

std::vector<CampaignMissionData::Link> CampaignData::GetNextDifficultyMissions(
    const std::string& missionGuid) const {
  const ChapterLink link = GetChapterDataLink(missionGuid);
  const Ptr<CampaignChapterData> chapter = link.GetNoWarning();
  if (!chapter) return {};
  // The cast is sound because a chapter was found for this mission, so its index isn't -1.
  const auto index = static_cast<size_t>(GetMissionIndex(missionGuid));
  const auto missionOf = [index](const ChapterLink& of) {
    const Ptr<CampaignChapterData> data = of.GetNoWarning();
    // A chapter with too few missions gives an empty link, which both loops below leave out.
    return data && index < data->Missions.size() ? data->Missions[index] : CampaignMissionData::Link();
  };
  std::vector<CampaignMissionData::Link> versions;
  // A chapter before this one may hold the easier version; its missions are then called like this chapter.
  for (const ChapterLink& previous : chapter->PreviousChapters) {
    const auto candidate = missionOf(previous);
    const Ptr<CampaignMissionData> mission = candidate.GetNoWarning();
    // The title decides whether the mission at the same index is an easier version or merely an
    // earlier mission; tutorials don't count.
    if (mission && !mission->IsTutorial && mission->MissionTitle == chapter->Title)
      versions.push_back(candidate);
  }
  // The chain begins with this chapter, so the mission itself comes before its harder versions.
  // Versions that can't be found are skipped, so a place in the result doesn't tell the
  // difficulty.
  for (const std::string& guid : GetNextDifficultyChapters(link.Guid)) {
    if (const auto version = missionOf(ChapterLink(guid)); version.GetNoWarning())
      versions.push_back(version);
  }
  return versions;
}

}  // namespace Zal
