#include "features/battle_incubators/daily_battle_incubator_controller.h"

#include <algorithm>

#include "commands/battle_incubators/daily_incubator_messages.h"
#include "commands/framework/ask.h"
#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/params/callback.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "engine/rendering/sprite.h"
#include "events/battle_tab_events.h"
#include "events/game_state_events.h"
#include "events/incubator_events.h"
#include "events/main_menu_scene.h"
#include "events/reward_events.h"
#include "events/store_events.h"
#include "features/incubators/popup_incubator.h"
#include "features/rewards/reward_collect_controller.h"
#include "session/player/player_save.h"
#include "store/subscription/membership_upsell.h"
#include "ui/shell/input_block.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

namespace {

constexpr Engine::Colour QUIET = Engine::Hex(0x33475F), FULL = Engine::Hex(0x3FA535),
                         OF_MEMBERS = Engine::Hex(0x7A5A1E);
constexpr float PICTURE = 120, MARGIN = 24, LEFT = PICTURE + 2 * MARGIN, BADGE = 52;
constexpr float TEXTS = DailyBattleIncubatorController::WIDTH - LEFT - MARGIN;
constexpr float FROM_ABOVE = 420;  // points come from the button that begins battles

Ptr<DailyBattleIncubator> Current() {
  return PlayerSave::Instance().Get<DailyBattleIncubatorSave>().Current();
}

// What the present one had no room for is in the next one.
int32_t PointsOfNextOnes() {
  int32_t points = 0;
  const auto& incubators = PlayerSave::Instance().Get<DailyBattleIncubatorSave>().DailyBattleIncubatorList;
  for (size_t i = 1; i < incubators.size(); i++) points += incubators[i]->CurrentPoints;
  return points;
}

int32_t& PointsOnTheirWay() { return Navigation_Persistent_Datas::Instance().VictoryPoints; }

Ptr<RewardIncubatorV2Data> RewardOfToday() {
  const auto arena = DataManager::Instance().GetMyAccountCurrentArenaData();
  if (!arena) return nullptr;
  return DailyBattleIncubator::RewardIn(*arena, RunningGame::Current().HasActiveSubscription())
      .GetNoWarning();
}

void Play(const char* sound) { AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound(sound)); }

Engine::Task<> OpenOnServer() {
  OpenDailyBattleIncubator_Request request;
  request.IsSubscribed = RunningGame::Current().HasActiveSubscription();
  const InputBlock wait("Incubator of the day being opened");
  co_await Ask(std::move(request));
}

}  // namespace

void DailyBattleIncubatorController::Describe(Engine::Fields& fields) {
  fields("_plate", _plate, Engine::OnSameObject{});
  fields("_button", _button, Engine::OnSameObject{});
  fields("_picture", _picture);
  fields("_titleText", _titleText);
  fields("_progressBar", _progressBar);
  fields("_progressText", _progressText);
  fields("_cooldownTimer", _cooldownTimer);
  fields("_memberBadge", _memberBadge);
  fields("_vipBanner", _vipBanner);
  fields("_points", _points);
}

void DailyBattleIncubatorController::ArrangeTemplate() {
  MakeSurface(*_plate, QUIET);
  _plate->IsRaycastTarget = true;
  PlacePart(*_picture, {MARGIN, (HEIGHT - PICTURE) / 2, PICTURE, PICTURE});
  PlacePart(*_cooldownTimer, {LEFT, 22, TEXTS, 50});
  PlacePart(*_vipBanner, {LEFT, 8, TEXTS, 38});
  PlaceProgress(false);
  StyleLabel(*_vipBanner, 28, Engine::TextAlignment::Left);
  _vipBanner->Colour = Engine::Hex(0xFFD15A);
  StyleLabel(*_titleText, 36, Engine::TextAlignment::Left);
  StyleLabel(*_progressText, 34, Engine::TextAlignment::Right);
  StyleLabel(*_cooldownTimer->Text, 34, Engine::TextAlignment::Left);
  _progressBar->Type = Engine::ImageType::Filled;
  _progressBar->IsRaycastTarget = false;
  _cooldownTimer->SetPreTextLocId("IDS_INCUBATOR_NEXT_IN");
  PlacePart(*_memberBadge, {MARGIN - 12, HEIGHT - BADGE - 6, BADGE, BADGE});
  _memberBadge->Sprite = Engine::New<Engine::Sprite>("crown");
  _memberBadge->IsRaycastTarget = false;
  PlacePart(*_points, {WIDTH / 2, HEIGHT + FROM_ABOVE, 10, 10});
  _points->Target = _picture->Owner();
  _points->NumberOfItem = 1;
}

void DailyBattleIncubatorController::PlaceProgress(bool isAboveBanner) {
  const float below = isAboveBanner ? 52 : 34;
  PlacePart(*_progressBar, {LEFT, below, TEXTS - 140, 26});
  PlacePart(*_progressText, {LEFT + TEXTS - 120, below - 12, 120, 50});
  PlacePart(*_titleText, {LEFT, isAboveBanner ? 90.0f : 80.0f, TEXTS, 50});
}

// By then his page is gone already.
void DailyBattleIncubatorController::OnCreated() {
  _listeners.Add(EventDelegate::SceneSelected, [](MainMenuScene scene, bool isSwitched, const std::string&) {
    if (isSwitched && scene != MainMenuScene::Battle) PointsOnTheirWay() = 0;
  });
}

void DailyBattleIncubatorController::OnEnabled() {
  const auto refresh = [this](const auto&...) { InitDailyIncubator(); };
  _listeners.Add(EventDelegate::DailyBattleIncubatorListRetrieved, refresh);
  _listeners.Add(EventDelegate::ReadDailyBattleIncubator, refresh);
  _listeners.Add(EventDelegate::OpenDailyBattleIncubator, refresh);
  _listeners.Add(EventDelegate::SetDailyBattleIncubator, refresh);
  _listeners.Add(EventDelegate::RewardCollectFinished, refresh);
  _listeners.Add(EventDelegate::EndArenaUnlocked, refresh);
  _listeners.Add(EventDelegate::SubscriptionStatusChanged, refresh);
  _listeners.Add(EventDelegate::SceneSelected, [this](MainMenuScene scene, bool, const std::string&) {
    if (scene == MainMenuScene::Battle) InitDailyIncubator();
  });
  _listeners.Add(_button->Clicked, this, &DailyBattleIncubatorController::ClickIncubatorButton);
  _listeners.Add(_cooldownTimer->Callback, [] { Ask(GetDailyBattleIncubatorList_Request()).Forget(); });
  InitDailyIncubator();
}

void DailyBattleIncubatorController::OnDisabled() {
  if (!_arrival.IsRunning()) return;
  _arrival.Stop();
  EventDelegate::FireDailyBattleIncubatorPointDone();
}

// --- What it shows

void DailyBattleIncubatorController::InitDailyIncubator() {
  const auto incubator = Current();
  if (!incubator) return;
  _titleText->SetText(Localize("IDS_DEFEAT_XX_DINOSAURS", {DailyBattleIncubator::RequiredPoints()}));
  if (const auto reward = RewardOfToday()) _picture->LoadRewardPreviewImage(reward);
  const bool isCoolingDown = incubator->CollectingState() == State::Cooldown;
  _button->SetInteractable(!isCoolingDown);
  _progressBar->Owner().SetActive(!isCoolingDown);
  _progressText->Owner().SetActive(!isCoolingDown);
  _cooldownTimer->Owner().SetActive(isCoolingDown);
  const bool isMember = RunningGame::Current().HasActiveSubscription();
  _memberBadge->Owner().SetActive(isMember);
  const bool offersMore = !isMember && !isCoolingDown;
  _vipBanner->SetText(offersMore ? "<sprite=vip> " + Localize("IDS_INCUBATOR_VIP") : "");
  PlaceProgress(offersMore);
  _plate->Colour = isMember ? OF_MEMBERS : QUIET;
  if (isCoolingDown) return ShowCooldown(*incubator);
  _cooldownTimer->StopTimer();
  SetProgress(*incubator);
  if (incubator->CollectingState() == State::New) Ask(ReadDailyBattleIncubator_Request()).Forget();
  if (PointsOnTheirWay() > 0 && !_arrival.IsRunning() && CanPointsArrive())
    _arrival = Start(LetPointsArrive());
}

void DailyBattleIncubatorController::ShowCooldown(const DailyBattleIncubator& incubator) {
  PointsOnTheirWay() = 0;
  _cooldownTimer->NetTimer.SetEndTimestamp(incubator.CooldownEnd());
  _cooldownTimer->StartTimer();
}

void DailyBattleIncubatorController::SetProgress(const DailyBattleIncubator& incubator) {
  const int32_t required = DailyBattleIncubator::RequiredPoints();
  const int32_t arriving = std::max(0, PointsOnTheirWay() - PointsOfNextOnes());
  const int32_t shown = std::max(0, incubator.CurrentPoints - arriving);
  _progressBar->SetFillAmount(required > 0 ? float(shown) / float(required) : 0);
  _progressText->SetText(std::to_string(shown) + "/" + std::to_string(required));
  const bool isFull = required > 0 && shown >= required;
  if (isFull) _plate->Colour = FULL;
  if (isFull) _titleText->SetText(Localize("IDS_INCUBATOR_OPEN"));
}

bool DailyBattleIncubatorController::CanPointsArrive() {
  if (!RewardCollectController::IsValid()) return true;
  const auto& rewards = RewardCollectController::Instance();
  return !rewards.IsCollecting() && !rewards.HasRewardToCollect();
}

Engine::Routine DailyBattleIncubatorController::LetPointsArrive() {
  constexpr float SECONDS_FOR_A_POINT = 0.35f;
  while (PointsOnTheirWay() > 0) {
    _points->StartDataItemAnimation();
    EventDelegate::FireDailyBattleIncubatorPrePointFlying();
    co_await Engine::Seconds(SECONDS_FOR_A_POINT);
    PointsOnTheirWay() = std::max(0, PointsOnTheirWay() - 1);
    if (const auto incubator = Current()) SetProgress(*incubator);
    Play("Sfx_Clutch_Points");
    EventDelegate::FireDailyBattleIncubatorPointFlying();
  }
  const auto incubator = Current();
  if (incubator && incubator->IsFull()) Play("Sfx_Clutch_Complete");
  EventDelegate::FireDailyBattleIncubatorPointDone();
}

// --- What a tap does

void DailyBattleIncubatorController::ClickIncubatorButton() {
  const auto incubator = Current();
  if (!incubator || incubator->CollectingState() == State::Cooldown) return;
  if (incubator->IsFull()) return MembershipUpsell::OfferBeforeNest([] { OpenOnServer().Forget(); });
  const bool isMember = RunningGame::Current().HasActiveSubscription();
  PopupIncubator::OpenPreview(RewardOfToday(), RunningGame::Current().PlayerLevel(),
                              "IDS_DAILYBATTLEINCUBATOR_TITLE",
                              isMember ? nullptr : Callback<>(&MembershipUpsell::OfferForNest));
}

}  // namespace Zal
