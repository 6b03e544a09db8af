#include "features/growth_guide/guide_rows.h"

#include <algorithm>

#include "analytics/hub/tracking_words.h"
#include "commands/growth_guide/guide_messages.h"
#include "core/params/callback.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/records/achievements/resource_requirements.h"
#include "engine/interface/label.h"
#include "engine/interface/layout_element.h"
#include "engine/painter/theme.h"
#include "engine/rendering/sprite.h"
#include "events/mission_events.h"
#include "events/shell_events.h"
#include "events/store_events.h"
#include "features/growth_guide/growth_guide_manager.h"
#include "features/growth_guide/popup_action_with_image.h"
#include "features/links/closest_object_focus.h"
#include "features/news/news_links.h"
#include "store/catalogue/store_manager.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/collection_way.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

using State = MissionProgress::State;

constexpr float MILESTONE_SIZE = 0.75f, MILESTONE_TEXT = 44, TAB_WIDTH = 250, TAB_HEIGHT = 84;

// The page of the main menu to which a link leads, or none.
std::optional<int32_t> PageOf(DeeplinkLocation location) {
  switch (location) {
    case DeeplinkLocation::Store:
      return MainMenuIndexes::STORE_INDEX;
    case DeeplinkLocation::Roster:
      return MainMenuIndexes::ROSTER_INDEX;
    case DeeplinkLocation::Map:
      return MainMenuIndexes::MAP_INDEX;
    default:
      return std::nullopt;
  }
}

bool IsOpen(const GGMissionData& mission) {
  return mission.Deeplink != DeeplinkLocation::None &&
         (PageOf(mission.Deeplink) || NewsPlace(mission.Deeplink, ShopCategory::Top).IsOpen());
}

// Where the player does what a mission asks.
void GoTo(const GGMissionData& mission) {
  const auto link = mission.GetDeeplinkParameter();
  // First, so that the guide doesn't lie over the place.
  PopupManager::Instance().CloseAllPopup();
  const auto page = PageOf(link->Location);
  if (!page) return NewsPlace(link->Location, ShopCategory::Top).Open();
  if (*page == MainMenuIndexes::ROSTER_INDEX) {
    GoToCollection(CollectibleTeamTab::MyTeam, "growth_guide");
  } else {
    ScrollRectSnap::Instance().GoToScreen(*page, "growth_guide");
  }
  // Among all that stands on the map, a newcomer doesn't know them yet.
  if (mission.Requirement.As<SupplyDepotCollectionRequirement>() && ClosestObjectFocus::IsValid())
    ClosestObjectFocus::Instance().FocusClosestSupplyDrop().Forget();
  const auto store = link.As<StoreDeeplinkParameter>();
  if (!store) return;
  EventDelegate::OnScrollShop(store->StoreDeeplinkInfo->StoreSection);
  const std::string& item = store->StoreDeeplinkInfo->SpecifiedItemId;
  if (!item.empty()) EventDelegate::FireOpenStoreItem(item);
}

// What a mission asks for can need an explanation, before the player goes there.
bool IsExplained(const GGMissionData& mission) {
  return !mission.ImageCdnLink.empty() && !mission.PopupTitleLocKey.empty();
}

void Explain(const Ptr<GGMissionData>& explained) {
  const GGMissionData& mission = *explained;
  const bool hasPlace = IsOpen(mission);
  const auto parameters = New<Parameters>();
  parameters->addParam(PopupActionWithImage::IMAGE, mission.ImageCdnLink);
  parameters->addParam(PopupOk::TitleId, mission.PopupTitleLocKey);
  parameters->addParam(PopupOk::BodyId, mission.PopupDescLocKey);
  parameters->addParam(PopupOk::OkId, std::string(hasPlace ? "IDS_GUIDE_GO" : "IDS_OK"));
  if (hasPlace) parameters->addParam(PopupOk::OkCallbackId, Always([explained] { GoTo(*explained); }));
  PopupManager::Instance().Show(PopupActionWithImage::POPUP_ID, parameters);
}

}  // namespace

// --- Milestones

void GuideMilestone::Describe(Engine::Fields& fields) {
  fields("_bar", _bar);
  fields("_filledBar", _filledBar);
  fields("_requirementText", _requirementText);
  fields("_reward", _reward);
}

void GuideMilestone::ArrangeTemplate() {
  const Engine::Vector2 reward = Engine::RectOf(*_reward).Size();
  _reward->SetWidth(reward.X, MILESTONE_SIZE);
  _reward->HideButtonAhead();
  _reward->HideFrames();
  auto& size = Owner().Add<Engine::LayoutElement>();
  size.Prefer({reward.X * MILESTONE_SIZE + 24, reward.Y * MILESTONE_SIZE + MILESTONE_TEXT + 24});
  PutPart(_requirementText->Owner(), {0, reward.Y * MILESTONE_SIZE / 2},
          {size.PreferredWidth, MILESTONE_TEXT});
  _requirementText->Alignment = Engine::TextAlignment::Centre;
  for (const auto& [bar, colour] :
       {std::pair(_bar, Engine::Hex(0x16324C)), {_filledBar, Engine::Hex(0x3E9B5B)}}) {
    PutPart(bar->Owner(), {0, reward.Y * MILESTONE_SIZE / 2}, {size.PreferredWidth, MILESTONE_TEXT});
    bar->Colour = colour;
    bar->IsRaycastTarget = false;
  }
  _filledBar->Type = Engine::ImageType::Filled;
  PutPart(_reward->Owner(), {0, -MILESTONE_TEXT / 2}, reward);
}

void GuideMilestone::Show(const GGMilestoneData& milestones, int32_t index,
                          const GrowthGuideTrackSave& save) {
  using RewardState = CollectableReward::RewardState;
  const auto& link = milestones.MilestoneNodeList[size_t(index)];
  const auto node = link.GetNoWarning();
  const auto reward = node ? node->Reward.GetNoWarning() : nullptr;
  Owner().SetActive(bool(reward));
  if (!reward) return;
  const int64_t done = std::min(save.GGMissionsCompleted, node->MissionRequirement);
  const auto former = index > 0 ? milestones.MilestoneNodeList[size_t(index) - 1].GetNoWarning() : nullptr;
  const int64_t start = former ? former->MissionRequirement : 0, length = node->MissionRequirement - start;
  _filledBar->SetFillAmount(length > 0 ? float(done - start) / float(length) : 1);
  _requirementText->SetText(Localize("IDS_GUIDE_MILESTONE", {done, node->MissionRequirement}));
  if (_shown != link.Guid) {
    _shown = link.Guid;
    _reward->ShowWhatComes(
        reward, {.IsPast = save.HasCollectedReward(index),
                 .Place = {TrackingContextType::GrowthGuide, TrackingSubContextType::MilestoneReward}});
    _reward->OnCollect([index] {
      CollectGrowthGuideMilestoneReward_Request request;
      request.TrackGuid = GrowthGuideManager::TrackGuid();
      request.RewardIndex = index;
      return request;
    });
  }
  const RewardState state = save.HasCollectedReward(index)             ? RewardState::Collected
                            : save.CanCollectReward(milestones, index) ? RewardState::ReadyToCollect
                                                                       : RewardState::Available;
  if (_reward->GetState() != state) _reward->SetState(state);
}

// --- Days

void GuideWeeks::Describe(Engine::Fields& fields) {
  fields("_previousWeekButton", _previousWeekButton);
  fields("_weekText", _weekText);
  fields("_nextWeekButton", _nextWeekButton);
}

void GuideWeeks::ArrangeTemplate() {
  constexpr float WIDTH = 780, ARROW = 110;
  Owner().Add<Engine::LayoutElement>().Prefer({WIDTH, TAB_HEIGHT});
  PutPart(_previousWeekButton->Owner(), {(ARROW - WIDTH) / 2, 0}, {ARROW, TAB_HEIGHT});
  PutPart(_weekText->Owner(), {}, {WIDTH - 2 * ARROW, TAB_HEIGHT});
  PutPart(_nextWeekButton->Owner(), {(WIDTH - ARROW) / 2, 0}, {ARROW, TAB_HEIGHT});
  _weekText->Alignment = Engine::TextAlignment::Centre;
  _weekText->IsBold = true;
}

void GuideWeeks::OnEnabled() {
  SetLabel(*_previousWeekButton, "◀");
  SetLabel(*_nextWeekButton, "▶");
  _listeners.Add(_previousWeekButton->Clicked, [this] { WhenTurned(_week - 1); });
  _listeners.Add(_nextWeekButton->Clicked, [this] { WhenTurned(_week + 1); });
}

void GuideWeeks::Show(int32_t week, int32_t dayCount) {
  _week = week;
  Owner().SetActive(dayCount > DAYS);
  _weekText->SetText(Localize("IDS_GG_WEEK_HEADER", {week + 1}));
  _previousWeekButton->SetInteractable(week > 0);
  _nextWeekButton->SetInteractable((week + 1) * DAYS < dayCount);
}

void GuideDayTab::Describe(Engine::Fields& fields) {
  fields("_dayTab", _dayTab);
  fields("_readyMark", _readyMark);
  fields("_readyCount", _readyCount);
}

void GuideDayTab::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Prefer({TAB_WIDTH, TAB_HEIGHT});
  PutPart(_dayTab->Owner(), {}, {TAB_WIDTH, TAB_HEIGHT});
  constexpr float MARK = 46;
  PutPart(_readyMark->Owner(), {(TAB_WIDTH - MARK) / 2 + 6, (TAB_HEIGHT - MARK) / 2 + 6}, {MARK, MARK});
  _readyMark->Sprite = New<Engine::Sprite>("emblem_dot");
  _readyMark->Colour = Engine::Theme::GO.Bottom;
  _readyMark->IsRaycastTarget = false;
  _readyCount->Owner().SetParent(&_readyMark->Owner(), Engine::KeepPlace::Local);
  PutPart(_readyCount->Owner(), {}, {MARK, MARK});
  StyleLabel(*_readyCount, 30, Engine::TextAlignment::Centre);
}

void GuideDayTab::OnEnabled() {
  _listeners.Add(_dayTab->Changed, [this](bool) {
    if (WhenTapped) WhenTapped();
  });
}

void GuideDayTab::Show(int32_t day, const GrowthGuideDaySave& save, bool isChosen) {
  const int32_t ready = save.CountMissions(State::ReadyToCollect);
  const int32_t left = ready + save.CountMissions(State::InProgress);
  _readyMark->Owner().SetActive(ready > 0 && !isChosen);
  _readyCount->SetText(std::to_string(ready));
  const bool hasBegun = !save.GrowthGuideMissionProgresses.empty();
  const char* const text = !hasBegun  ? "IDS_GUIDE_DAY_AHEAD"
                           : left > 0 ? "IDS_GUIDE_DAY_LEFT"
                                      : "IDS_GUIDE_DAY_DONE";
  SetLabel(*_dayTab, Localize(text, {day, left}));
  _dayTab->SetIsOnSilently(isChosen);
}

// --- Missions

void GuideMissionRow::OnEnabled() {
  _reward->OnCollect([this] {
    CollectGrowthGuideMission_Request request;
    request.TrackGuid = GrowthGuideManager::TrackGuid();
    request.DayGuid = _dayGuid;
    request.MissionGuids = {_missionGuid};
    return request;
  });
  _listeners.Add(_actionButton->Clicked, [this] {
    if (const auto data = DataLink<GGMissionData>(_missionGuid).GetNoWarning()) {
      if (IsExplained(*data)) {
        Explain(data);
      } else {
        GoTo(*data);
      }
    }
  });
}

void GuideMissionRow::Show(const std::string& dayGuid, const std::string& missionGuid,
                           const MissionProgress& progress) {
  const auto data = DataLink<GGMissionData>(missionGuid).GetNoWarning();
  Owner().SetActive(bool(data));
  if (!data) return;
  _dayGuid = dayGuid;
  _missionGuid = missionGuid;
  MissionCard::Show({.Type = data->MissionSectionType,
                     .Description = data->GetDynamicDescription(),
                     .Requirement = data->Requirement,
                     .Progress = progress,
                     .Rewards = data->Reward.GetNoWarning(),
                     .Place = {TrackingContextType::GrowthGuide, TrackingSubContextType::MissionReward}});
  _timer->CountDownTo(nullptr);
  // The tutorial leads the player: whoever goes elsewhere finds no way back.
  const bool helps = RunningGame::Current().IsTutorialComplete() && (IsOpen(*data) || IsExplained(*data));
  ShowButton(progress.Is(State::InProgress) && helps ? Localize("IDS_GUIDE_GO") : "");
}

// --- Offers

void GuideOfferCard::Describe(Engine::Fields& fields) {
  StoreItemUiController::Describe(fields);
  fields("_background", _background);
  fields("_description", _description);
}

void GuideOfferCard::ArrangeTemplate() {
  StoreItemUiController::ArrangeTemplate();
  Owner().Get<Engine::LayoutElement>()->PreferredHeight = HEIGHT + LINES;
  _background->Owner().SetSiblingIndex(0);
  const auto picture = _background->Owner().Get<Engine::Image>();
  picture->Colour = Engine::Hex(0x7C86A0);  // so that white can be read on it
  picture->IsRaycastTarget = false;
  StyleLabel(*_description, 26, Engine::TextAlignment::Centre);
  _description->Wraps = true;
}

// The description has lines of its own between the name and the picture.
void GuideOfferCard::Arrange() {
  constexpr float MARGIN = 14, NAME = 50, FRAME = 10;
  StoreItemUiController::Arrange();
  PlacePart(*_background, {FRAME, FRAME, WIDTH - 2 * FRAME, HEIGHT + LINES - 2 * FRAME});
  PlacePart(*_name, {MARGIN, HEIGHT + LINES - NAME - 12, WIDTH - 2 * MARGIN, NAME});
  PlacePart(*_description, {MARGIN, HEIGHT - NAME - 12, WIDTH - 2 * MARGIN, LINES});
}

void GuideOfferCard::Show(const GGOfferInfo& offer, size_t place) {
  constexpr size_t PICTURES = 5;
  _background->LoadFromCdn(
      Orvex::Format("GrowthGuideOffer/GG_Offer_Background_0{0}.png", (place + 1) % PICTURES + 1));
  _end = NetworkTimer::CreateFromTimestamp(offer.OfferSave.ExpirationTimer);
  _description->SetText(Localize(offer.OfferData->DescriptionKey));
  const auto item = StoreManager::IsValid()
                        ? StoreManager::Instance().GetStoreItem(offer.OfferSave.StoreItemGuid)
                        : nullptr;
  Owner().SetActive(bool(item));
  if (!item) return;
  const auto offered = New<StoreItem>(item->Object, item->SpecialOffer);
  offered->OfferEnd = offer.OfferSave.ExpirationTimer;
  StoreItemUiController::Show(offered,
                              {TrackingContextType::GrowthGuide, TrackingSubContextType::OfferPurchase});
}

void GuideOfferCard::OnEnabled() {
  StoreItemUiController::OnEnabled();
  _listeners.Add(_timerText->Callback, [this] {
    if (!_end.IsDone()) return;
    EventDelegate::FireGrowthGuideOfferRemovalEvent(Owner());
    if (WhenOver) WhenOver();
  });
  _listeners.Add(EventDelegate::OnBuyTransactionDoneEvent, [this](const Ptr<Parameters>& purchase) {
    const bool isBought = purchase->getParam(PurchaseParameters::ERROR_CODE) == ErrorStore::None;
    if (isBought && _item && purchase->getParam(PurchaseParameters::STORE_ITEM_ID) == _item->Guid())
      EventDelegate::FireGrowthGuideOfferRemovalEvent(Owner());
  });
}

void GuideOfferCard::Refresh() {
  StoreItemUiController::Refresh();
  ShowTime("IDS_OFFER_ENDS_IN", _end);
  Arrange();
}

}  // namespace Zal
