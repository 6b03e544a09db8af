#include "ui/battle/banners/ability_traveler.h"

#include <algorithm>

#include "battle/match/match_controller.h"
#include "battle/match/unit.h"
#include "battle/model/banner_action.h"
#include "core/tween/easing.h"
#include "engine/scene/world.h"
#include "events/battle_choice_events.h"
#include "events/battle_hud_events.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/battle/tooltips/unit_abilities_provider.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr float SECONDS_OF_TRAVEL = 0.6f, SCALE_AT_END = 0.5f;

}  // namespace

void AbilityTraveler::Describe(Engine::Fields& fields) { fields("_icon", _icon); }

void AbilityTraveler::ArrangeTemplate() {
  PutPart(Owner(), {}, {10, 10});
  PutPart(_icon->Owner(), {}, {AbilityIconApplier::SIDE, AbilityIconApplier::SIDE});
  _icon->Owner().SetActive(false);
}

void AbilityTraveler::OnEnabled() {
  _listeners.Add(EventDelegate::TravelAbilityEvent, this, &AbilityTraveler::StartTravel);
  _listeners.Add(EventDelegate::UnlockAbilityTravelerEvent, [this] { _locked = false; });
}

void AbilityTraveler::OnDisabled() {
  _icon->Owner().SetActive(false);
  _time = -1;
}

void AbilityTraveler::StartTravel(const Engine::Ref<Engine::SceneObject>& start, int64_t playerSeatId,
                                  int32_t abilityId) {
  const auto unit = MatchController::Instance().GetUnitOnBoardForPlayerSeatId(playerSeatId);
  const auto item = unit ? unit->Abilities().GetAbilityItem(abilityId) : nullptr;
  if (_locked || !start || !item) return;
  _locked = true;
  _playerSeatId = playerSeatId;
  _abilityId = abilityId;
  _startPosition = start->Position();
  _time = 0;
  _icon->SetIcon(MakeIconModel(*unit, item));
  _icon->SetAvailable();
  _icon->Owner().SetActive(true);
  _icon->Owner().SetPosition(_startPosition);
}

void AbilityTraveler::OnFrame() {
  if (_time < 0) return;
  _time += GetWorld().Clock.Delta();
  const float share = std::min(_time / SECONDS_OF_TRAVEL, 1.0f);
  const float way = Easing::SineEaseInOut(share), scale = 1 + (SCALE_AT_END - 1) * share;
  const Engine::Vector3 end = _end ? _end->Position() : _startPosition;
  _icon->Owner().SetPosition(_startPosition + (end - _startPosition) * way);
  _icon->Owner().LocalScale = {scale, scale, 1};
  if (share >= 1) Arrive();
}

void AbilityTraveler::Arrive() {
  _time = -1;
  _icon->Owner().SetActive(false);
  if (_locked) EventDelegate::FireShowReadyBanner(_playerSeatId, BannerAction::Ability, _abilityId);
}

}  // namespace Zal
