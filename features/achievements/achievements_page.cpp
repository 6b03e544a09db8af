#include "features/achievements/achievements_page.h"

#include <algorithm>

#include "commands/achievements/achievement_messages.h"
#include "commands/framework/ask.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/records/features/mission_section_type.h"
#include "engine/interface/label.h"
#include "events/achievement_events.h"
#include "events/shell_events.h"
#include "ui/popups/generic/popup_ok.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/input_block.h"

namespace Zal {

namespace {

using Section = AchievementV2SectionType;

struct SectionTab {
  const char *Name, *TextKey;
  Section Type;
};
constexpr SectionTab TABS[] = {{"_careerTab", "IDS_ACHIEVEMENTS_CAREER", Section::Career},
                               {"_battleTab", "IDS_ACHIEVEMENTS_BATTLE", Section::Battle},
                               {"_mapTab", "IDS_ACHIEVEMENTS_MAP", Section::Map},
                               {"_collectionTab", "IDS_ACHIEVEMENTS_COLLECTION", Section::Collection},
                               {"_socialTab", "IDS_ACHIEVEMENTS_SOCIAL", Section::Social}};

// None chosen shows all.
struct ChosenSections {
  std::set<Section> Types;
};
std::set<Section>& Chosen() { return Engine::World::Current().Get<ChosenSections>().Types; }

template <class Request>
Engine::Task<Ptr<SfcResponse>> AskFor(const std::string& guid) {
  return AskServer(New<Request>(guid));
}

}  // namespace

void AchievementsContentPanel::Describe(Engine::Fields& fields) {
  fields("_countText", _countText);
  for (size_t i = 0; i < SECTIONS; i++) fields(TABS[i].Name, _sectionTabs[i]);
  fields("_achievements", _achievements);
  fields("_topButton", _topButton);
}

void AchievementsContentPanel::ArrangeTemplate() {
  _achievements->UseCells<AchievementV2GroupTracker>();
  // Over the list, which keeps its height when it comes and goes.
  _topButton->Owner().SetParent(&_achievements->Owner(), Engine::KeepPlace::Local);
  Engine::RectTransform& top = Engine::RectOf(*_topButton);
  top.SetAnchors({0.5f, 0}, {0.5f, 0});
  top.SetSize({260, 72});
  top.SetAnchoredPosition({0, 56});
}

void AchievementsContentPanel::OnEnabled() {
  for (size_t i = 0; i < SECTIONS; i++) {
    SetLabel(*_sectionTabs[i], GetSpriteForMissionType(static_cast<MissionSectionType>(TABS[i].Type)));
    _sectionTabs[i]->SetIsOnSilently(Chosen().contains(TABS[i].Type));
    _listeners.Add(_sectionTabs[i]->Changed, [this, i](bool isOn) { ChooseSection(i, isOn); });
  }
  // Children see none of these.
  _sectionTabs.back()->Owner().SetActive(!RunningGame::Current().IsChild());
  SetLabel(*_topButton, Localize("IDS_NEWS_TOP"));
  _topButton->Owner().SetSiblingIndex(_achievements->Owner().ChildCount() - 1);  // above the rows
  _listeners.Add(_topButton->Clicked, [this] {
    _achievements->StopMovement();
    _achievements->SetVerticalPosition(1);
  });
  _listeners.Add(EventDelegate::AchievementsV2Updated, [this](const auto&) { Refresh(); });
  _listeners.Add(EventDelegate::AchievementSaveUpdated, [this](const auto&) { Refresh(); });
  _listeners.Add(EventDelegate::OnOpenRewardToolTipEvent, [this] { _isRewardShown = true; });
  _listeners.Add(EventDelegate::ClosePopup, [this](const std::string&) {
    if (std::exchange(_isRewardShown, false)) EventDelegate::FireOnRewardToolTipDismissedEvent();
  });
  EventDelegate::FireRequestNumberOfAchievementsCompletedEvent();
  Refresh();
  _achievements->Initialise(*this, [this] { KeepHeight(); });
}

// The way back to the top is offered where it is long.
void AchievementsContentPanel::OnFrame() {
  const bool isFar = _achievements->Content->AnchoredPosition().Y > 600;
  if (_topButton->Owner().IsActive() != isFar) _topButton->Owner().SetActive(isFar);
}

// What belongs nowhere else is shown with the career.
void AchievementsContentPanel::ChooseSection(size_t section, bool isChosen) {
  for (const Section type : {TABS[section].Type, Section::Other}) {
    if (type == Section::Other && TABS[section].Type != Section::Career) continue;
    if (isChosen)
      Chosen().insert(type);
    else
      Chosen().erase(type);
  }
  EventDelegate::FireFilterMethodChanged(Chosen());
  Filter();
  ShowCount();
  _achievements->ReloadData();
  KeepHeight();
}

// However few there are in some sections, the tabs stay under the finger.
void AchievementsContentPanel::KeepHeight() {
  constexpr float HEIGHT = 900;  // that of a long list in a dialog
  Engine::RectTransform& content = *_achievements->Content;
  content.SetSizeDelta({0, std::max(content.SizeDelta().Y, HEIGHT)});
}

// The tabs only have icons: here stands what the chosen ones mean.
void AchievementsContentPanel::ShowCount() {
  std::string text = Localize("IDS_ACHIEVEMENTS_COUNT", {_completed, _total});
  for (const SectionTab& tab : TABS)
    if (Chosen().contains(tab.Type)) text += " · " + Localize(tab.TextKey);
  _countText->SetText(text);
}

void AchievementsContentPanel::Refresh() {
  AchievementList list = AchievementList::Make();
  _completed = list.Completed;
  _total = list.Total;
  ShowCount();
  EventDelegate::FireUpdateNumberOfAchievementsCompletedEvent(_completed, _total);
  _all = std::move(list.Entries);
  Filter();
  if (_achievements->Cells().empty()) return;
  const auto scrolled = _achievements->Content->AnchoredPosition();
  _achievements->ReloadData();
  KeepHeight();
  _achievements->Content->SetAnchoredPosition(scrolled);
}

void AchievementsContentPanel::Filter() {
  _shown = _all;
  if (!Chosen().empty())
    std::erase_if(_shown, [](const auto& entry) { return !Chosen().contains(entry.Section); });
}

void AchievementsContentPanel::SetCell(Engine::SceneObject& cell, int32_t index) {
  auto& row = *cell.Get<AchievementV2GroupTracker>();
  row.Show(_shown[size_t(index)]);
  row.CollectButton().Clicked.Clear();
  row.CollectButton().Clicked.Add([this, entry = row.Entry()] { Start(Claim(entry)); });
}

Engine::Routine AchievementsContentPanel::Claim(AchievementEntry entry) {
  const InputBlock wait("Achievement being claimed");
  const auto asked = entry.IsStep ? AskFor<ClaimAchievement_Request>(entry.Guid)
                                  : AskFor<ClaimAchievementV2_Request>(entry.Guid);
  const Ptr<SfcResponse> answer = co_await asked;
  if (HasSucceeded(answer)) co_return;
  if (!entry.IsStep) EventDelegate::FireAchievementV2ClaimFailed();
  const auto parameters = New<Parameters>();
  parameters->addParam(PopupOk::TitleId, "IDS_ACHIEVEMENT_ERROR_TITLE");
  parameters->addParam(PopupOk::BodyId, "IDS_ACHIEVEMENT_ERROR_BODY");
  parameters->addParam(PopupOk::OkId, "IDS_ACHIEVEMENT_ERROR_OK");
  PopupManager::Instance().Show(PopupOk::POPUP_ID, parameters);
  // Perhaps the server has paid, and only the answer was lost.
  Ask(GetAchievementV2List_Request()).Forget();
  Ask(GetAchievementList_Request()).Forget();
}

}  // namespace Zal
