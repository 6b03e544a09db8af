#include "social/alliance_missions/popup_tier_infos.h"

#include <algorithm>

#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "events/alliance_events.h"
#include "features/incubators/popup_incubator.h"
#include "social/alliance_missions/guild_mission_manager.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/popup_head.h"
#include "ui/widgets/scrolled_list.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

using Engine::TextAlignment;

namespace {

constexpr float MARGIN = 24, PICTURE = 180, TEXT = PICTURE + 2 * MARGIN;
constexpr float TEXT_WIDTH = TierInfoRow::WIDTH - TEXT - MARGIN, REWARDS_HEIGHT = 130, INFO = 60, ICON = 50;
constexpr float EDGE = 44, GAP = 20;
constexpr size_t MAX_REWARD_COUNT = 5;

// What is in it for sure.
std::vector<RewardItemValue> ContentsOf(const Ptr<RewardData>& reward) {
  const auto incubator = reward.As<RewardIncubatorV2Data>();
  if (!incubator) return {};
  std::vector<RewardItemValue> contents = incubator->GetIncubatorRewardPreview(-1).Currencies;
  if (contents.size() > MAX_REWARD_COUNT) contents.erase(contents.begin() + MAX_REWARD_COUNT, contents.end());
  return contents;
}

}  // namespace

// --- A tier

void TierInfoRow::Describe(Engine::Fields& fields) {
  fields("_surface", _surface);
  fields("_incubator", _incubator);
  fields("_stars", _stars);
  fields("_infoButton", _infoButton);
  fields("_trackIcon", _trackIcon);
  fields("_name", _name);
  fields("_state", _state);
  fields("_rewards", _rewards);
}

void TierInfoRow::ArrangeTemplate() {
  Engine::RectOf(GatherParts(*this)).Stretch();
  PlacePart(*_surface, {0, 0, WIDTH, HEIGHT});
  PlacePart(*_incubator, {MARGIN, (HEIGHT - PICTURE) / 2, PICTURE, PICTURE});
  StyleLabel(*_stars, 40, TextAlignment::Centre);
  PlacePart(*_stars, {MARGIN, (HEIGHT - PICTURE) / 2 - 14, PICTURE, 48});
  PlacePart(*_infoButton, {MARGIN + PICTURE - INFO, (HEIGHT + PICTURE) / 2 - INFO, INFO, INFO});
  StyleLabel(*_name, 40, TextAlignment::Left);
  PlacePart(*_trackIcon, {TEXT, HEIGHT - 66, ICON, ICON});
  PlacePart(*_name, {TEXT + ICON + 12, HEIGHT - 66, TEXT_WIDTH / 2 - ICON - 12, ICON});
  StyleLabel(*_state, 30, TextAlignment::Right);
  PlacePart(*_state, {TEXT + TEXT_WIDTH / 2, HEIGHT - 66, TEXT_WIDTH / 2, 50});
  PlacePart(Engine::RectOf(*_rewards), {TEXT, 20, TEXT_WIDTH, REWARDS_HEIGHT});
}

void TierInfoRow::OnEnabled() {
  _listeners.Add(_infoButton->Clicked,
                 [this] { PopupIncubator::OpenPreview(_shown.As<RewardIncubatorV2Data>()); });
}

// The tier's icon is that of its own incubator. The week's event may give another one.
void TierInfoRow::ShowIncubator(RewardPreviewLoader& picture, const Tier& tier) {
  const Ptr<RewardData> given = tier.Incubator();
  const auto icon = tier.Data->IncubatorIcon.GetNoWarning();
  if (icon && given == tier.Data->IncubatorReward.GetNoWarning()) return picture.LoadImageFromBundle(*icon);
  picture.LoadRewardPreviewImage(given);
}

void TierInfoRow::Show(const TierTrack& track, size_t place) {
  const Ptr<Tier>& tier = track.Tiers[place];
  const bool isReached = place < track.Reached();
  const bool isActive = !isReached && place == track.ActiveIndex();
  MakeSurface(*_surface, Engine::Hex(isActive ? 0x3F76B5 : 0x34557D));
  _shown = tier->Incubator();
  ShowIncubator(*_incubator, *tier);
  _stars->SetText(StarsOf(place + 1));
  if (const auto icon = track.Data->Icon.GetNoWarning()) _trackIcon->LoadImageFromBundle(*icon);
  _name->SetText(Localize("IDS_AEP_TIER_STATIC") + " " + std::to_string(place + 1));
  _state->SetText(isReached  ? Localize("IDS_GUILDMISSION_REACHED")
                  : isActive ? Localize("IDS_GUILDMISSION_ACTIVE")
                             : "");
  ShowRewardRow(*_rewards, ContentsOf(tier->Incubator()), {TEXT_WIDTH, REWARDS_HEIGHT});
}

// --- All of them

void PopupTierInfos::Open(const std::string& trackKey) {
  const auto parameters = New<Parameters>();
  parameters->addParam(TRACK_KEY, trackKey);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupTierInfos::Describe(Fields& fields) {
  fields("_background", _background);
  fields("_title", _title);
  fields("_levelText", _levelText);
  fields("_scrollRect", _scrollRect);
  fields("_closeButton", _closeButton);
}

void PopupTierInfos::ArrangeTemplate() {
  PlaceHead(*_title, *_closeButton);
  PlaceFromTop(*_levelText, 390, HEAD_BOTTOM + GAP, {300, 56});
  Engine::RectTransform& list = Engine::RectOf(*_scrollRect);
  list.Stretch();
  list.SetOffsetMin({EDGE, EDGE});
  list.SetOffsetMax({-EDGE, -HEAD_BOTTOM - 56 - 2 * GAP});
  _scrollRect->ScrollsHorizontally = false;
}

void PopupTierInfos::OnCreated() { _container = BeginAtTop(*_scrollRect); }

void PopupTierInfos::OnDisabled() { EventDelegate::FireClosePopupTierInfo(); }

// The highest on top.
void PopupTierInfos::SetPopupParameters(const Parameters& parameters) {
  CloseOnClick(_closeButton);
  const auto track = GuildMissionManager::Instance().Find(parameters.getParam(TRACK_KEY));
  if (!track) return ClosePopup();
  EventDelegate::FireOpenPopupTierInfo(track, track->ActiveTier());
  _title->SetText(Localize(track->Data->Title));
  _levelText->SetText(Localize("IDS_CONTAINER_LEVEL", {RunningGame::Current().PlayerLevel()}));
  std::vector<size_t> places;
  for (size_t i = track->Tiers.size(); i > 0; i--) places.push_back(i - 1);
  float top = 0;
  _rows.Show(places, [&](TierInfoRow& row, size_t place) {
    PlaceFromTop(row, 0, top, {TierInfoRow::WIDTH, TierInfoRow::HEIGHT});
    top += TierInfoRow::HEIGHT + GAP;
    row.Show(*track, place);
  });
  _scrollRect->Content->SetSizeDelta({0, top});
  Start(ScrollTo(track->Tiers.size() - 1 - track->ActiveIndex()));
}

// Into the middle, once the list has its size.
Engine::Routine PopupTierInfos::ScrollTo(size_t row) {
  co_await Engine::NextFrame();
  const float view = _scrollRect->Viewport().Height(), list = _scrollRect->Content->Height();
  const float middle = (float(row) + 0.5f) * (TierInfoRow::HEIGHT + GAP);
  if (list > view)
    _scrollRect->SetVerticalPosition(1 - std::clamp((middle - view / 2) / (list - view), 0.f, 1.f));
}

}  // namespace Zal
