#include "features/campaign/chapter_row.h"

#include "base/values/text.h"
#include "core/util/localize.h"
#include "engine/interface/label.h"
#include "engine/interface/layout_element.h"
#include "features/campaign/campaign_manager.h"
#include "features/node_map/state_mark.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/movements.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using State = CampaignEntityState;

namespace {

constexpr float HEADING = 130, PICTURE = 150, NEWS_SECONDS = 1.1f;
constexpr Engine::Colour OPEN = Engine::Hex(0x33618C), CHOSEN = Engine::Hex(0xC8862A),
                         CLOSED = Engine::Hex(0x4A5561), DONE = Engine::Hex(0x3E7D45);

}  // namespace

void ChapterRow::Describe(Engine::Fields& fields) {
  fields("_heading", _heading);
  fields("_chapterButton", _chapterButton);
  fields("_picture", _picture);
  fields("_name", _name);
  fields("_description", _description);
  fields("_progress", _progress);
  fields("_news", _news);
  fields("_badge", _badge);
}

void ChapterRow::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().PreferredWidth = WIDTH;
  PlacePart(*_heading, {24, HEIGHT, WIDTH - 48, HEADING});
  PlacePart(*_chapterButton, {0, 0, WIDTH, HEIGHT});
  PlacePart(*_picture, {24, (HEIGHT - PICTURE) / 2, PICTURE, PICTURE});
  _picture->Owner().Get<Engine::Image>()->IsRaycastTarget = false;
  PlacePart(*_name, {PICTURE + 48, 142, WIDTH - PICTURE - 80, 60});
  PlacePart(*_description, {PICTURE + 48, 72, WIDTH - PICTURE - 80, 68});
  PlacePart(*_progress, {PICTURE + 48, 14, WIDTH - PICTURE - 80, 56});
  PlacePart(*_news, {WIDTH - 384, 14, 360, 56});
  StyleLabel(*_heading, 40, Engine::TextAlignment::Left);
  _heading->Wraps = true;
  StyleLabel(*_name, 46, Engine::TextAlignment::Left);
  StyleLabel(*_description, 27, Engine::TextAlignment::Left);
  _description->IsBold = false;
  _description->Wraps = true;
  StyleLabel(*_progress, 36, Engine::TextAlignment::Left);
  StyleLabel(*_news, 36, Engine::TextAlignment::Right);
  _news->Colour = Engine::Hex(0xFFE27A);
  _badge->PutOn(*_chapterButton, {});
}

void ChapterRow::OnEnabled() {
  _listeners.Add(_chapterButton->Clicked, [this] {
    if (WhenTapped) WhenTapped();
  });
}

void ChapterRow::Show(const std::string& chapterGuid, const std::string& heading) {
  _chapterGuid = chapterGuid;
  const CampaignStates states = CampaignManager::States();
  const auto chapter = CampaignChapterData::Link(chapterGuid).GetOrDefault();
  const State state = states.GetChapterState(chapterGuid);
  const bool isChosen = MarksChosen && CampaignManager::Instance().SelectedChapterGuid() == chapterGuid;
  _heading->SetText(heading);
  _heading->Owner().SetActive(!heading.empty());
  Owner().Get<Engine::LayoutElement>()->PreferredHeight = HEIGHT + (heading.empty() ? 0 : HEADING);
  SetLabel(*_chapterButton, "");
  _chapterButton->Owner().Get<Engine::Image>()->Colour = isChosen                    ? CHOSEN
                                                         : state == State::Locked    ? CLOSED
                                                         : state == State::Completed ? DONE
                                                                                     : OPEN;
  const auto icon = chapter->Icon.GetNoWarning();
  if (icon) {
    _picture->LoadImageFromBundle(*icon);
  } else {
    _picture->ShowStandIn(chapterGuid);
  }
  _name->SetText((state == State::Locked ? "<sprite=lock> " : "") + Localize(chapter->Title));
  _description->SetText(state == State::Locked ? "" : Localize(chapter->Description));
  _progress->SetText(DescribeProgress());
  _news->SetText("");
  _badge->Ids.clear();
  for (const std::string& version : states.Campaign().GetNextDifficultyChapters(chapterGuid))
    _badge->Ids.emplace_back(CallToActionId::CampaignMission, version);
  _badge->Refresh();
}

// Of the version that he plays now.
std::string ChapterRow::DescribeProgress() const {
  const CampaignStates states = CampaignManager::States();
  const CampaignData& campaign = states.Campaign();
  const auto chapter = CampaignChapterData::Link(_chapterGuid).GetOrDefault();
  if (states.GetChapterState(_chapterGuid) == State::Locked) return Localize("IDS_CHAPTER_LOCKED");
  const auto versions = campaign.GetNextDifficultyChapters(_chapterGuid);
  std::string stars;
  for (const std::string& version : versions) stars += MarkOf(states.GetChapterState(version));
  std::string played = states.GetChapterFirstStateDifficulty(_chapterGuid, State::Unlocked);
  if (played.empty()) played = states.GetChapterFirstStateDifficulty(_chapterGuid, State::Cleared);
  if (played.empty()) return stars + " " + Localize("IDS_COMPLETED");
  const auto record = CampaignChapterData::Link(played).GetOrDefault();
  const std::string difficulty =
      versions.size() > 1 ? campaign.GetDifficultyLocalizedName(record->ChapterDifficulty, false) + " " : "";
  const std::string optional = chapter->IsOptional ? " · " + Localize("IDS_CHAPTER_OPTIONAL") : "";
  return Orvex::Format("{0} {1}{2}/{3}{4}", stars, difficulty, states.GetMissionClearedCount(played),
                       record->Missions.size(), optional);
}

Engine::Routine ChapterRow::PlayAnim(std::string news) {
  _news->SetText(news);
  const Engine::Ref<Engine::SceneObject> row = Owner();
  co_await Pulse(row, NEWS_SECONDS, 0.06f);
}

void ChooseChapter(const std::string& chapterGuid) {
  const CampaignStates states = CampaignManager::States();
  if (states.GetChapterState(chapterGuid) != State::Locked)
    return CampaignManager::Instance().SwitchChapter(chapterGuid);
  std::vector<std::string> titles;
  for (const std::string& previous : states.Campaign().GetPreviousChapters(chapterGuid))
    titles.push_back(Localize(CampaignChapterData::Link(previous).GetOrDefault()->Title));
  ToasterNotificationCenter::Instance().PostLocalizedText(
      Localize("IDS_COMPLETE_FOLLOWING_CHAPTERS", {Orvex::Join(titles, ", ")}));
}

}  // namespace Zal
