#include "features/campaign/chapter_strip.h"

#include <algorithm>

#include "core/util/localize.h"
#include "engine/interface/label.h"
#include "engine/interface/layout_group.h"
#include "features/campaign/campaign_manager.h"
#include "features/campaign/popup_campaign_course.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/scrolled_list.h"

namespace Zal {

namespace {

constexpr float GAP = 16, ARROW = 84;

std::vector<std::string> AllChapters() {
  std::vector<std::string> chapters;
  const CampaignStates states = CampaignManager::States();
  const CampaignData& campaign = states.Campaign();
  for (int32_t course = 0; course < std::ssize(campaign.Courses); course++) {
    for (const auto& chapter : campaign.GetChapterList(course, CampaignData::Difficulty::Friendly, true))
      chapters.push_back(chapter.Guid);
  }
  return chapters;
}

int32_t PlaceOf(const std::vector<std::string>& chapters, const std::string& chapter) {
  const auto found = std::ranges::find(chapters, chapter);
  return found == chapters.end() ? -1 : static_cast<int32_t>(found - chapters.begin());
}

}  // namespace

void ChapterStrip::Describe(Engine::Fields& fields) {
  fields("_view", _view);
  fields("_openLeftButton", _openLeftButton);
  fields("_openRightButton", _openRightButton);
  fields("_skippedLeftButton", _skippedLeftButton);
  fields("_skippedRightButton", _skippedRightButton);
}

// One chapter in the middle; its neighbours look in at the edges, where the arrows stand.
void ChapterStrip::ArrangeTemplate() {
  constexpr float SCREEN = 1080, SIDE = (SCREEN - ChapterRow::WIDTH) / 2, ARROW_MARGIN = (SIDE - ARROW) / 2;
  auto& ground = Owner().Add<Engine::Image>();  // each chapter has a plate of its own
  ground.SetAlpha(0);
  ground.IsRaycastTarget = false;
  PlacePart(*_view, {SIDE, 0, ChapterRow::WIDTH, HEIGHT});
  _view->ClipsContent = false;
  for (const Arrow& arrow : {_openLeftButton, _skippedLeftButton})
    PlacePart(*arrow, {ARROW_MARGIN, (HEIGHT - ARROW) / 2, ARROW, ARROW});
  for (const Arrow& arrow : {_openRightButton, _skippedRightButton})
    PlacePart(*arrow, {SCREEN - ARROW_MARGIN - ARROW, (HEIGHT - ARROW) / 2, ARROW, ARROW});
}

ChapterStrip::Guide ChapterStrip::AddGuide(const Arrow& left, const Arrow& right) const {
  auto& guide = _view->Owner().Add<HorizontalOrVerticalScrollRectSnap>();
  guide.MinButton = left;
  guide.MaxButton = right;
  return guide;
}

void ChapterStrip::OnCreated() {
  _chapters = BeginAtLeft(*_view, HEIGHT);
  _chapters->Add<Engine::HorizontalLayoutGroup>().Spacing = GAP;
  for (const Arrow& arrow : {_openLeftButton, _openRightButton, _skippedLeftButton, _skippedRightButton}) {
    arrow->Rect().Automatic.Role = Engine::PartRole::Corner;
    SetLabel(*arrow, "");
  }
  for (const Arrow& arrow : {_skippedLeftButton, _skippedRightButton})
    arrow->Owner().Get<Engine::Image>()->Colour = Engine::Hex(0xE0A030);
  _toOpen = AddGuide(_openLeftButton, _openRightButton);
  _toSkipped = AddGuide(_skippedLeftButton, _skippedRightButton);
  _toOpen->SnapPartner = _toSkipped;
  _toSkipped->SnapPartner = _toOpen;
  _toSkipped->HasPriority = true;
}

void ChapterStrip::OnEnabled() {
  for (const Arrow& arrow : {_openLeftButton, _openRightButton})
    _listeners.Add(arrow->Clicked, [this] { _view->ScrollToElement(_open); });
  for (const Arrow& arrow : {_skippedLeftButton, _skippedRightButton})
    _listeners.Add(arrow->Clicked, [this] { _view->ScrollToElement(_skipped); });
}

void ChapterStrip::Refresh() {
  const std::vector<std::string> chapters = AllChapters();
  CampaignManager& manager = CampaignManager::Instance();
  const std::string& skipped = manager.FirstChapterWithNewMissions();
  _open = PlaceOf(chapters, manager.SelectedChapterGuid());
  _skipped =
      skipped.empty()
          ? -1
          : PlaceOf(chapters, CampaignManager::States().Campaign().GetLowestDifficultyOfChapter(skipped));
  _rows.Show(chapters, [open = _open, &chapters](ChapterRow& row, const std::string& chapter) {
    const bool isOpen = PlaceOf(chapters, chapter) == open;
    row.Show(chapter);
    if (isOpen) row.Say(Localize("IDS_CAMPAIGN_CHAPTERS") + " ›");
    row.WhenTapped = [isOpen, chapter] {
      if (isOpen) {
        PopupManager::Instance().Show(PopupCampaignCourse::POPUP_ID);
      } else {
        ChooseChapter(chapter);
      }
    };
  });
  SetRowWidth(*_view, float(chapters.size()) * (ChapterRow::WIDTH + GAP) - GAP);
  _toOpen->SetFocusElementIndex(_open);
  _toSkipped->SetFocusElementIndex(_skipped);
  _toOpen->ScrollToElement(_open);
}

}  // namespace Zal
