#include "features/unlocks/battle_unlock_animation.h"

#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/util/localize.h"
#include "engine/interface/label.h"
#include "engine/scene/world.h"
#include "events/battle_tab_events.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

void BattleUnlockAnimation::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_animator", _animator, Engine::OnSameObject{});
  fields("_light", _light);
  fields("_button", _button);
  fields("_battleIcon", _battleIcon);
  fields("_title", _title);
}

void BattleUnlockAnimation::ArrangeTemplate() {
  constexpr float HEIGHT = 460;  // above the middle of the screen, so that the map can be used meanwhile
  _canvas->SetSortingLayer("MenuOverlay");
  _canvas->SortingOrder = 1;  // on a plane of its own, so that the buttons beside the map stay where they are
  PutPart(_light->Owner(), {0, HEIGHT}, {1000, 1000});
  PutPart(_button->Owner(), {0, HEIGHT}, {620, 420});
  PutPart(_battleIcon->Owner(), {0, HEIGHT + 60}, {220, 220});
  PutPart(_title->Owner(), {0, HEIGHT - 110}, {580, 100});
  Engine::SceneObject& plate = _button->Owner();
  if (const auto face = plate.Get<Engine::Image>()) face->SetAlpha(0);  // only to be touched
  _battleIcon->IsRaycastTarget = _title->IsRaycastTarget = false;
  _light->Colour = Engine::Hex(0xFFC94D);
  _title->FontSize = 76;
  _title->IsBold = true;
  _title->Alignment = Engine::TextAlignment::Centre;

  const auto controller = Engine::New<Engine::AnimatorController>();
  controller->State("Show", 3).Then("Finish");
  controller->State("Finish", 0.2f).Call(0.2f, &BattleUnlockAnimation::OnAnimationFinished).Then("Over");
  controller->State("Over");
  _animator->SetController(controller);
  _button->Clicked.Wire(*this, &BattleUnlockAnimation::FinishAnimation);
}

void BattleUnlockAnimation::OnCreated() {
  _open = OpenPanel([this] { FinishAnimation(); });
  SetLabel(*_button, "");
  _title->SetText(Localize("IDS_BATTLES_OPEN"));
  AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound("Sfx_Battle_Unlock"));
}

void BattleUnlockAnimation::OnFrame() {
  const auto beat = float(std::abs(std::sin(3 * GetWorld().Clock.Time())));
  _battleIcon->Owner().LocalScale = {1 + 0.12f * beat, 1 + 0.12f * beat, 1};
}

void BattleUnlockAnimation::OnAnimationFinished() {
  if (!std::exchange(_isArrowShown, true)) EventDelegate::FireShowArrowOnBattleAnimationEvent();
  GetWorld().Destroy(Owner());
}

}  // namespace Zal
