#include "features/node_map/loading_gate.h"

#include "core/tween/animate.h"
#include "core/util/localize.h"
#include "events/campaign_events.h"
#include "events/game_state_events.h"
#include "features/rewards/reward_collect_controller.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr float CLOSING_SECONDS = 0.3f, OPENING_SECONDS = 0.45f;
constexpr float END_OF_LOOP = 0.8f;  // by which the doors are open, a quarter of a second later

// Rewards have sounds of their own.
bool IsQuiet() {
  return RewardCollectController::IsValid() && RewardCollectController::Instance().IsCollecting();
}

}  // namespace

void LoadingGate::Describe(Engine::Fields& fields) {
  fields("_leftDoor", _leftDoor);
  fields("_rightDoor", _rightDoor);
  fields("_label", _label);
}

void LoadingGate::ArrangeTemplate() {
  _leftDoor->Colour = Engine::Hex(0x24415E);
  _rightDoor->Colour = Engine::Hex(0x213B56);
  _label->FontSize = 44;
  _label->Alignment = Engine::TextAlignment::Centre;
  _label->IsRaycastTarget = false;
  Engine::RectOf(*_label).SetAnchors({0, 0.46f}, {1, 0.54f});
  Engine::RectOf(*_label).SetOffsetMin({0, 0});
  Engine::RectOf(*_label).SetOffsetMax({0, 0});
  Engine::RectOf(GatherParts(*this)).Stretch();
  Show(1);
}

// Loading may begin before the page is seen.
void LoadingGate::OnCreated() { _label->SetText(Localize("IDS_LOADING_MAP")); }

void LoadingGate::OnEnabled() {
  _listeners.Add(EventDelegate::NodeMapLoadingStartedEvent, this, &LoadingGate::OnLoadingStarted);
  _listeners.Add(EventDelegate::NodeMapLoadingEndedEvent, [this] {
    if (IsShut()) _movement = Start(Open());
  });
}

void LoadingGate::OnDisabled() {
  _movement.Stop();
  _sound = {};
  Show(1);
}

void LoadingGate::Show(float opening) {
  _opening = opening;
  const float half = 0.5f * (1 - opening);
  const auto place = [](Engine::Image& door, float left, float right) {
    Engine::RectTransform& rectangle = Engine::RectOf(door);
    rectangle.SetAnchors({left, 0}, {right, 1});
    rectangle.SetOffsetMin({0, 0});
    rectangle.SetOffsetMax({0, 0});
    door.Owner().SetActive(right > left);
  };
  place(*_leftDoor, 0, half);
  place(*_rightDoor, 1 - half, 1);
  _label->Owner().SetActive(opening == 0);
}

void LoadingGate::OnLoadingStarted(bool isReplacing) {
  _movement.Stop();
  if (!isReplacing) return Show(0);
  _movement = Start(Close());
}

Engine::Routine LoadingGate::Close() {
  if (!IsQuiet()) CampaignSfxController::PlaySfx(&CampaignSfxData::SagaMapDoorCloseSfx);
  const std::function<void(float)> show = [this](float share) { Show(1 - share); };
  co_await Animate(CLOSING_SECONDS, Easing::QuadEaseIn, show);
  if (!IsQuiet()) _sound = CampaignSfxController::Loop(&CampaignSfxData::SagaMapDoorLoopSfx);
  EventDelegate::FireLoadingGateAnimationExitedEvent();
}

Engine::Routine LoadingGate::Open() {
  if (!IsQuiet()) CampaignSfxController::PlaySfx(&CampaignSfxData::SagaMapDoorOpenSfx);
  const std::function<void(float)> show = [this](float share) {
    if (share >= END_OF_LOOP) _sound = {};
    Show(share);
  };
  co_await Animate(OPENING_SECONDS, Easing::QuadEaseOut, show);
  EventDelegate::FireLoadingGateAnimationEnteredEvent();
}

}  // namespace Zal
