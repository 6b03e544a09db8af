#include "creatures/revive/popup_creature_revive_animations.h"

#include "core/logging/log_wrapper.h"
#include "core/tween/animate.h"
#include "engine/interface/layout_group.h"
#include "engine/scene/template.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr float BETWEEN_CARDS = 0.2f;  // seconds

}  // namespace

void ReviveRows::Arrange(Engine::SceneObject& root) {
  Engine::GridLayoutGroup::AddTo(root, {CreatureReviveDinoCard::WIDTH, CreatureReviveDinoCard::HEIGHT},
                                 {16, 16}, 3, Engine::TextAlignment::Top);
}

std::vector<Ref<CreatureReviveDinoCard>> ReviveRows::Fill(Engine::SceneObject& root,
                                                          const std::vector<Ptr<Creature>>& creatures) {
  std::vector<Ref<CreatureReviveDinoCard>> cards;
  for (const Ptr<Creature>& creature : creatures) {
    if (cards.size() == MOST) {
      LogWrapper::LogError("There are too many creatures to revive at once: some aren't shown.");
      break;
    }
    auto& card = Engine::Instantiate(Engine::Template<CreatureReviveDinoCard>(), &root);
    LeaveToGroup(card.Owner());
    card.Show(creature);
    cards.push_back(card);
  }
  return cards;
}

void PopupCreatureReviveAnimations::Describe(Fields& fields) {
  fields("_creaturesRoot", _creaturesRoot);
  fields("_fadeOutDuration", _fadeOutDuration);
}

void PopupCreatureReviveAnimations::ArrangeTemplate() { ReviveRows::Arrange(*_creaturesRoot); }

void PopupCreatureReviveAnimations::SetPopupParameters(const Parameters& parameters) {
  _dinoCards = ReviveRows::Fill(*_creaturesRoot, parameters.getParam(CREATURES));
  if (_dinoCards.empty()) {
    LogWrapper::LogError("PopupCreatureReviveAnimations.SetupParameters - no creatures provided");
    return ClosePopup();
  }
  Start(PlayAnimations());
}

Engine::Routine PopupCreatureReviveAnimations::PlayAnimations() {
  for (const Ref<CreatureReviveDinoCard>& card : _dinoCards) {
    co_await Engine::Seconds(BETWEEN_CARDS);
    card->Start(card->PlayReviveAnimation([this] { OnAnimationDone(); }));
  }
}

void PopupCreatureReviveAnimations::OnAnimationDone() {
  if (++_finishedAnimationsCount == _dinoCards.size()) Start(FadeOut());
}

Engine::Routine PopupCreatureReviveAnimations::FadeOut() {
  const Ref<Engine::CanvasGroup> group = Owner().Get<Engine::CanvasGroup>();
  co_await Animate(_fadeOutDuration, TweenUtil::GetEasingFunction(EasingType::Linear),
                   [group](float progress) {
                     if (group) group->Alpha = 1 - progress;
                   });
  ClosePopup();
}

}  // namespace Zal
