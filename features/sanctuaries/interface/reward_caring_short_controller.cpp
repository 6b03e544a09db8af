#include "features/sanctuaries/interface/reward_caring_short_controller.h"

#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "engine/interface/canvas_group.h"
#include "engine/scene/world.h"
#include "events/sanctuary_events.h"
#include "features/sanctuaries/interface/view_parts.h"
#include "session/player/player_save.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

namespace {

constexpr float PAUSE = 0.7f, FLIGHT = 0.75f;  // seconds

}  // namespace

void RewardCaringShortController::Describe(Engine::Fields& fields) {
  fields("_card", _card);
  fields("_creature", _creature);
  fields("_bookmark", _bookmark);
  fields("_rewardAmountText", _rewardAmountText);
}

void RewardCaringShortController::ArrangeTemplate() {
  PutPart(Owner(), {}, {360, 90});
  PutPart(_card->Owner(), {0, 80}, {190, 250});
  PutPart(_creature->Owner(), {0, 115}, {160, 160});
  PutPart(_bookmark->Owner(), {70, 180}, {64, 64});
  PutPart(_rewardAmountText->Owner(), {}, {360, 90});
  StyleLabel(*_rewardAmountText, 62, Engine::TextAlignment::Centre);
  for (Engine::SceneObject* part : {&_card->Owner(), &_creature->Owner(), &_bookmark->Owner()})
    part->SetActive(false);
  Owner().Add<Engine::CanvasGroup>().BlocksRaycasts = false;
}

void RewardCaringShortController::ShowCreature(const Ptr<CreatureStaticData>& species) {
  _card->Owner().SetActive(true);
  MakeSurface(*_card, species->Rarity()->TextColor.WithAlpha(0.85f));
  _creature->Owner().SetActive(true);
  _creature->ShowCreature(*species);
  const Ptr<Creature> own = PlayerSave::Instance().GetCreature(*species);
  _bookmark->Owner().SetActive(own && own->GetCurrentCreatureBookmarkIndex() >= 0);
  if (_bookmark->Owner().IsActiveSelf()) _bookmark->Initialize(species);
}

void RewardCaringShortController::OnEnabled() {
  _listeners.Add(EventDelegate::InEnclosureViewEvent, [this] { GetWorld().Destroy(Owner()); });
}

void RewardCaringShortController::Fly(const std::string& text, Engine::Vector3 from, Engine::Vector3 to,
                                      std::function<void()> whenThere) {
  _rewardAmountText->SetText(text);
  _startPosition = from;
  _targetPosition = to;
  _whenThere = std::move(whenThere);
  Owner().SetPosition(from);
  EventDelegate::FireSanctuaryRewardAnimationEnteredEvent();
}

void RewardCaringShortController::OnFrame() {
  _time += GetWorld().Clock.Delta();
  const float way = Engine::Clamp01((_time - PAUSE) / FLIGHT);
  Owner().SetPosition(_startPosition + (_targetPosition - _startPosition) * way);
  if (way < 1) return;
  EventDelegate::FireSanctuaryRewardAnimationExitedEvent();
  if (const auto whenThere = std::exchange(_whenThere, nullptr)) whenThere();
  GetWorld().Destroy(Owner());
}

}  // namespace Zal
